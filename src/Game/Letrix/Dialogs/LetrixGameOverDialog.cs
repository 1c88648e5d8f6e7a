using Studio.Engine;

namespace Studio.Game;

/// <summary>Reveals the word that wasn't found, and shows when the next one starts.</summary>
public sealed class LetrixGameOverDialog : LetrixWordDialog<LetrixGameOverDialogParams>
{
    public List<LetrixGameBoardTile> CorrectWordTiles = [];

    /// <summary>Shown only for boards with random words, which always have another one.</summary>
    public Button PlayAgainButton = null!;

    /// <summary>Returns true if the player wants another word.</summary>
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
