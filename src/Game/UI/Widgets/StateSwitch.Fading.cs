/*
 * Adds a fading change of state beside the immediate one in SetState. SetStateFade sends each
 * object through Fade, which skips what needs no work, to DoFade, which picks a way to hide or
 * show it. The returned flags say whether an alpha is changing, and so whether to wait. _hasFaded
 * then tells SetState to restore alpha.
 */
using Studio.Engine;

namespace Studio.Game;

public sealed partial class StateSwitch
{
    private bool _hasFaded;

    /// <summary>
    /// Fades in the objects of one state and fades out all others. Completes when the fade is over. Faded-out objects stay active, but are invisible
    /// and don't receive touches.
    /// </summary>
    public async Task SetStateFade(string state, float fadeDur)
    {
        // Writes the field because the State setter would call SetState, which switches objects
        // without a fade.
        _state = state;
        _hasFaded = true;
        var shown = Objects.Find(o => o.Name == state)?.Objects ?? [];
        bool hasChanged = Fade(shown, true, fadeDur);
        foreach (var entry in Objects)
        {
            // Objects shared with the new state are left out, or they would fade out again. The |=
            // operator still calls Fade when the flag is already true; || would skip it.
            hasChanged |= Fade(entry.Objects.Where(item => !shown.Contains(item)), false, fadeDur);
        }

        if (hasChanged)
        {
            // Converts seconds to milliseconds: 0.25 gives 250.
            await App.Waits.Milliseconds((int)(fadeDur * 1000));
        }
    }

    private static bool Fade(IEnumerable<SceneObject?> items, bool visible, float fadeDur)
    {
        bool hasChanged = false;
        foreach (var item in items)
        {
            hasChanged |= Fade(item, visible, fadeDur);
        }

        return hasChanged;
    }

    private static bool Fade(SceneObject? item, bool visible, float fadeDur)
    {
        if (!item.Exists() || (!visible && !item.ActiveSelf))
        {
            return false;
        }

        if (!item.ActiveSelf)
        {
            item.SetActive(true);
            // Starts from alpha 0; an object left at alpha 1 would otherwise count as finished and
            // pop in.
            DoFade(item, false, 0);
        }

        return DoFade(item, visible, fadeDur);
    }

    private static bool DoFade(SceneObject item, bool visible, float fadeDur)
    {
        float alpha = visible ? 1 : 0;
        // Objects with children need a group, so that the children fade with them.
        var group = item.GetComponent<CanvasGroup>() ?? (item.Children.Count > 0 ? item.AddComponent<CanvasGroup>() : null);
        if (group is not null)
        {
            // Touches switch at once, not when the fade ends.
            group.IsInteractable = group.BlocksTouches = visible;
            group.KillTweens();
            return group.Alpha != alpha && Apply(fadeDur, () => group.Alpha = alpha, () => group.FadeTo(alpha, fadeDur));
        }

        if (item.GetComponent<Graphic>() is { } graphic)
        {
            graphic.KillTweens();
            return graphic.Alpha != alpha && Apply(fadeDur, () => graphic.Alpha = alpha, () => graphic.FadeTo(alpha, fadeDur));
        }

        // With neither a group nor a graphic there is no alpha to fade, so the object is toggled
        // and adds no waiting time.
        item.SetActive(visible);
        return false;
    }

    private static bool Apply(float fadeDur, Action set, Func<Tween> fade)
    {
        if (fadeDur > 0)
        {
            fade().Ease(Ease.OutCubic);
        }
        else
        {
            set();
        }

        // Always true, so that DoFade can chain it after its alpha comparison.
        return true;
    }
}
