using Studio.Engine;

namespace Studio.Game;

/// <summary>A box of tutorial text, with a button to go on where the step wants one.</summary>
public sealed class TutorialTextLayout : Component, IPassingOverlay
{
    public Label Text = null!;
    public SceneObject ContinueButton = null!;

    private UXScriptAction? _action;

    public void Render(UXScriptAction action)
    {
        _action = action;
        var tutorial = action.TutorialOverlay;
        Text.Text = Loc.alize(tutorial.BodyText);
        ContinueButton.SetActive(tutorial.ShowContinueButton);
        Transform.PunchScale(0.06f, 0.35f, 3);
    }

    /// <summary>Goes on. If the step says so, the tap counts as one on what the tutorial points at.</summary>
    private void OnContinueButtonClicked()
    {
        if (_action?.HighlightElements.FirstOrDefault() is { ForwardContinueTap: true }
            && ServiceLocator.UXScripts.ActiveDriver?.HighlightedItems.FirstOrDefault() is { } item)
        {
            item.HighlightedGO.GetComponentInChildren<GameButton>()?.SimulateClick();
        }
    }
}
