/*
 * Points at an action's elements by moving them to a highlight stage or by framing the first one
 * with a spotlight, over a separately faded cover. HighlightRelevantItems runs as an action
 * begins; elements that aren't found wait in _pendingHighlights, which FindPendingHighlights
 * retries on each update. ClearHighlightedElements restores the items between actions but leaves
 * the cover to ShowUnderlay and HideUnderlay. The stage comes from the scene bindings and can be
 * absent, so it is checked before use.
 */
using Studio.Engine;

namespace Studio.Game;

// Highlights parts of the screen, and covers the rest.
public sealed partial class UXScriptDriver
{
    private const float FadeSeconds = 0.25f;
    private readonly List<UXHighlightElement> _pendingHighlights = [];
    private Tween? _underlayTween;

    /// <summary>The elements that the current action points at.</summary>
    public List<UXScriptHighlightedItem> HighlightedItems { get; } = [];

    private static FTUEUIBindings? Stage => SceneBindings.Instance?.UI.FTUE;

    private void HighlightRelevantItems(UXScriptAction action)
    {
        _pendingHighlights.Clear();
        // DoHighlight does the highlighting as a side effect of the filter, and what it rejects
        // becomes pending. The cover comes afterwards because ShowUnderlay reads IsTargetMissing.
        _pendingHighlights.AddRange(action.HighlightElements.Where(element => !DoHighlight(element)));
        ShowUnderlay(action);
    }

    private void FindPendingHighlights()
    {
        if (_pendingHighlights.Count > 0)
        {
            // One found element is enough to end the missing state. With two pending and one
            // found, the cover appears now while the other is still sought.
            bool wasMissing = IsTargetMissing;
            _pendingHighlights.RemoveAll(DoHighlight);
            if (wasMissing && !IsTargetMissing)
            {
                ShowUnderlay(_currentAction!);
            }
        }
    }

    /// <summary>Keeps the spotlight on its element, which can still move, for example in a list.</summary>
    private void MoveSpotlight()
    {
        // IsGone is tested first, so that a destroyed element's transform isn't read. Comparing a
        // single corner avoids framing again on updates where nothing moved.
        if (Stage is { SpotlightStage.ActiveSelf: true } stage && HighlightedItems.FirstOrDefault() is { IsGone: false, HighlightedElement: var element }
            && stage.SpotlightRect.WorldCorners()[0] != element.Transform.WorldCorners()[0])
        {
            Frame(stage, element);
        }
    }

    /// <summary>Highlights an element. Returns false if it isn't on the screen.</summary>
    private bool DoHighlight(UXHighlightElement element)
    {
        // Without a stage the element stays pending and is tried again on the next update.
        if (Stage is not { } stage)
        {
            return false;
        }

        var found = element.HighlightType == UxHighlightElementType.SimpleGameObject
            ? ServiceLocator.UI.GetHighlightableElements(element.Name, errorOnMissing: false)
            : [];
        // A spotlit element stays in its place, hence the null stage; any other is moved to the
        // highlight stage.
        HighlightedItems.AddRange(found.Select(highlightable => new UXScriptHighlightedItem(highlightable, element.UseSpotlight ? null : stage.HighlightStage)));
        // The counts include items found for earlier elements of the action, so the element
        // handled last decides between container and spotlight.
        stage.HighlightContainer.SetActive(!element.UseSpotlight && HighlightedItems.Count > 0);
        stage.SpotlightStage.FadeActive(element.UseSpotlight && HighlightedItems.Count > 0);
        if (element.UseSpotlight && HighlightedItems.Count > 0)
        {
            Frame(stage, HighlightedItems[0].HighlightedElement);
        }

        return found.Count > 0;
    }

    private static void Frame(FTUEUIBindings stage, UXHighlightableElement element)
    {
        var frame = stage.SpotlightRect;
        // The frame is moved to the element first, then sized from the element's opposite corners
        // measured in the frame's own space.
        frame.Position = element.Transform.Position;
        var corners = element.Transform.WorldCorners();
        var low = frame.WorldToLocal(new(corners[0].X, corners[0].Y));
        var high = frame.WorldToLocal(new(corners[2].X, corners[2].Y));
        frame.SetSize(high - low);
        // Aligns the centres, which can still differ after resizing if the pivots differ. With the
        // element spanning 100 to 300 and the frame 120 to 320, the centres are 200 and 220, so
        // the frame moves by -20.
        frame.Position += (corners[0] + corners[2]) / 2 - (frame.WorldCorners()[0] + frame.WorldCorners()[2]) / 2;
        foreach (var band in stage.SpotlightTopBottom)
        {
            band.Width = high.X - low.X;
        }

        stage.SpotlightImage.IsTouchable = element.RaycastSpotlight;
        foreach (var image in stage.SpotlightEdgeImages.Append(stage.SpotlightImage))
        {
            image.Color = element.SpotlightEdgeColor;
        }
    }

    private void ClearHighlightedElements()
    {
        // Each item holds the data for its own restoration, so the list may be emptied only
        // afterwards.
        HighlightedItems.ForEach(item => item.Restore());
        HighlightedItems.Clear();
        Stage?.SpotlightStage.FadeActive(false, delay: 0.1f);
        Stage?.HighlightContainer.SetActive(true);
    }

    /// <summary>
    /// Updates the dark cover behind the highlighted elements. It stays visible between actions if the next one needs it too. While the action's
    /// element is missing, the cover is hidden.
    /// </summary>
    private void ShowUnderlay(UXScriptAction action)
    {
        if (Stage is not { } stage)
        {
            return;
        }

        if (!action.ShowUnderlay || IsTargetMissing)
        {
            HideUnderlay();
            return;
        }

        // A fade-out still running would deactivate the cover when it completes.
        _underlayTween?.Kill();
        float opacity = 1 - action.UnderlayTransparency;
        // A cover that is already up takes the new opacity at once, for example 0.7 for a
        // transparency of 0.3, instead of fading in again from 0.
        if (stage.ClickCatch.ActiveSelf)
        {
            Group(stage).Alpha = opacity;
            return;
        }

        stage.ClickCatch.SetActive(true);
        _underlayTween = Fade(stage, 0, opacity);
    }

    private void HideUnderlay()
    {
        if (Stage is { ClickCatch.ActiveSelf: true } stage)
        {
            _underlayTween?.Kill();
            // Starting from the current alpha avoids a jump when a fade-in is interrupted. The
            // object stays active until the fade ends.
            _underlayTween = Fade(stage, Group(stage).Alpha, 0).OnComplete(() => stage.ClickCatch.SetActive(false));
        }
    }

    private static Tween Fade(FTUEUIBindings stage, float from, float to)
    {
        var group = Group(stage);
        group.Alpha = from;
        return Tween.Value(from, to, FadeSeconds, alpha => group.Alpha = alpha).On(group);
    }

    private static CanvasGroup Group(FTUEUIBindings stage) => stage.ClickCatch.GetOrAddComponent<CanvasGroup>();
}
