using Studio.Engine;

namespace Studio.Game;

/// <summary>A box of tutorial text, with a continue button if the step needs one.</summary>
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

    /// <summary>Called by the continue button. If the step is configured that way, also clicks the button that the tutorial points at.</summary>
    private void OnContinueButtonClicked()
    {
        if (_action?.HighlightElements.FirstOrDefault() is { ForwardContinueTap: true }
            && ServiceLocator.UXScripts.ActiveDriver?.HighlightedItems.FirstOrDefault() is { } item)
        {
            item.HighlightedGO.GetComponentInChildren<GameButton>()?.SimulateClick();
        }
    }
}
