using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the word that was not found, and when the next one comes.</summary>
public sealed class LetrixGameOverDialog : LetrixWordDialog<LetrixGameOverDialogParams>
{
    public List<LetrixGameBoardTile> CorrectWordTiles = [];

    /// <summary>Only boards that draw their words have another one at once.</summary>
    public Button PlayAgainButton = null!;

    /// <summary>True when the player wants another word.</summary>
    public static Task<bool> Display(int gameBoardEtid, LetrixActiveBoardWord activeWord) =>
        new LetrixGameOverDialogParams { GameBoardEtid = gameBoardEtid, ActiveWord = activeWord }.Open();

    protected override string TimeOver => "00:00:00";

    protected override void Show()
    {
        Spell(CorrectWordTiles, Parameters.ActiveWord!.word);
        PlayAgainButton.SceneObject.SetActive(ET.Get(Parameters.GameBoardEtid)?.Components.LetrixGameBoard?.Random is not null);
        CountDownTo(Parameters.ActiveWord as LetrixTimeLimitedWord);
    }

    private void OnContinueClicked() => Close();

    private void OnPlayAgainClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
