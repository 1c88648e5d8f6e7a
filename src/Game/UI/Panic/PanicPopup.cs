using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells that the game can't go on, why, and what the player can do.</summary>
public sealed class PanicPopup : Component
{
    public Label HeaderText = null!;
    public Label BodyText = null!;
    public Label ButtonText = null!;
    private PanicSolution _panicSolution;

    public void Show(string resFailureHeader, string resFailureBody, string resFailureMessage, PanicSolution resFailurePanicSolution)
    {
        _panicSolution = resFailurePanicSolution;
        HeaderText.Text = resFailureHeader;
        BodyText.Text = resFailureMessage;
        ButtonText.Text = Loc.alize(
            LocalizationSheet.System, resFailurePanicSolution == PanicSolution.Update ? "panic_go_to_store" : "panic_restart");
    }

    private void OnActionClicked()
    {
        if (_panicSolution == PanicSolution.Update)
        {
            MainGame.Instance.GoToStore();
        }
        else
        {
            MainGame.Instance.Restart();
        }
    }
}
