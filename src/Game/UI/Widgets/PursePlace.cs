using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The place for purses in a dialog's frame. It shows the gems unless the dialog specifies another resource. While the dialog is open, the same
/// purses below it are hidden, because they would shine through, as are small buttons and chips that a purse overlaps.
/// </summary>
public sealed class PursePlace : Component
{
    private const float FadeSeconds = 0.15f;

    /// <summary>Larger objects stay visible, because the purse covers only a part of them.</summary>
    private const float TallestHidden = 130;

    private readonly List<CanvasGroup> _hidden = [];

    protected override void Start()
    {
        if (GameApp.CurrentOrNull is null)
        {
            return;
        }

        var dialog = SceneObject.GetComponentInParent<DialogMotion>();
        Component[] shown =
        [
            .. App.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<Component>())
                .Where(part => part is Chip or ResourceWidget or Button && part.GetComponentInParent<DialogMotion>() != dialog),
        ];
        foreach (var purse in SceneObject.GetComponentsInChildren<ResourceWidget>())
        {
            if (purse.ResourceEtid == 0)
            {
                purse.Init(KnownETs.Gems);
            }

            var place = PlaceOf(purse);
            var covered = shown.Where(part => PlaceOf(part) is { Height: < TallestHidden } under && under.IntersectsWith(place));
            SceneObject[] below = [.. (ResourceWidgets.Current?.Below(purse) ?? []).Concat(covered).Select(part => part.SceneObject).Distinct()];
            _hidden.AddRange(below.Select(part => part.GetOrAddComponent<CanvasGroup>()).Where(group => group.Alpha > 0 && !_hidden.Contains(group)));
        }

        _hidden.ForEach(group => group.Alpha = 0);
    }

    private static SKRect PlaceOf(Component part)
    {
        var corners = part.Transform.WorldCorners();
        return new SKRect(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    protected override void OnDestroy() => _hidden.ForEach(group => group.Live()?.FadeTo(1, FadeSeconds));
}
