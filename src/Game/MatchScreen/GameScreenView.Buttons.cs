/*
 * Passes taps to the parts of the current Visit, which decide whether they count. Without a visit
 * they do nothing beyond clearing a message. The debug buttons go around the usual checks for
 * scoring dice and submit a chosen score directly through Banking.
 */
using Studio.Engine;

namespace Studio.Game;

// Handlers of the layout's buttons.
public sealed partial class GameScreenView
{
    private const int WinningScore = 9999;

    /// <summary>Buttons for developers that end the match with a chosen result. Hidden in release builds.</summary>
    public SceneObject DebugContainer = null!;

    public TextLabel DebugBotMatchOutcomeLabel = null!;

    private void OnRollClicked()
    {
        CancelMessageAnimation();
        Visit?.Rolling.OnRollClicked();
    }

    private void OnSubmitClicked()
    {
        CancelMessageAnimation();
        Visit?.Banking.OnSubmitClicked();
    }

    private void OnReRollConfirmClicked() => Visit?.ReRoll.OnConfirmClicked();

    private void OnReRollCancelClicked() => Visit?.ReRoll.OnCancelClicked();

    /// <summary>
    /// Gives a finished task without a visit, so the caller can await the result in any case.
    /// </summary>
    private Task OnTurnVideoClicked() => Visit?.Videos.WatchInTurn() ?? Task.CompletedTask;

    private Task OnTurnStartVideoClicked() => Visit?.Videos.WatchAtStart() ?? Task.CompletedTask;

    private void ShowDebugInfo()
    {
        DebugContainer.SetActive(!GameConstants.IsReleaseBuild);
        // Set beforehand because the conditions below can skip GetBotShouldWin, which otherwise
        // fills it.
        bool isForced = false;
        bool botWins = Visit!.Match is { IsBotMatch: true } match && Visit.Kind.HasBotDifficulty && match.DeserializedGameState!.GetBotShouldWin(out isForced);
        DebugBotMatchOutcomeLabel.Text = $"Bot should {(botWins ? "Win" : "Lose")}{(isForced ? " [Forced]" : "")}";
    }

    /// <summary>
    /// The -1 leaves the opponent's score as it is; DEBUG_LoseMatch sets both.
    /// </summary>
    private void DEBUG_WinMatch() => DebugSubmitTurn(WinningScore, -1);

    private void DEBUG_LoseMatch() => DebugSubmitTurn(0, WinningScore);

    private void DebugSubmitTurn(int turnScore, int opponentScore)
    {
        // The pattern also fails when there is no visit. Only an idle, started turn outside the
        // tutorial can be ended this way, and not while the panel asks about an undo.
        if (Visit is { IsBusy: false, Tutorial.IsActive: false, Turn.Status: PlayerTurnStatus.TurnStarted } visit && !ZomperPanel.IsShown)
        {
            CancelMessageAnimation();
            visit.Banking.SubmitTurn(turnScore, opponentScore);
        }
    }
}
