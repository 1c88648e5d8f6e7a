using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the word that was found, and the player's statistics on its board.</summary>
public sealed class LetrixBoardStatsDialog : LetrixWordDialog<LetrixBoardStatsDialogParams>
{
    public LetrixBoardStatsUI BoardStatsUI = null!;
    public List<LetrixGameBoardTile> CorrectWordTiles = [];
    public SceneObject WordCompleteContainer = null!;
    public Button ShareButton = null!;

    /// <summary>Always returns false, since it offers no other word.</summary>
    public static Task<bool> Display(int gameBoardEtid, LetrixActiveBoardWord? activeWord) =>
        new LetrixBoardStatsDialogParams { GameBoardEtid = gameBoardEtid, ActiveWord = activeWord }.Open();

    protected override void Show()
    {
        var word = Parameters.ActiveWord;
        bool isFinished = ServiceLocator.LetrixManager.TryGetBoardWordState(word, out var state) && state.Finished;
        WordCompleteContainer.SetActive(isFinished);
        ShareButton.SceneObject.SetActive(isFinished && ServiceLocator.LetrixManager.IsComplete(state));
        Spell(CorrectWordTiles, isFinished ? word!.word : "");
        BoardStatsUI.Setup(Parameters.GameBoardEtid, word);
        CountDownTo(null);
        ShowTimer().WrapErrors();
    }

    /// <summary>The time of the next word is only shown if none is left to play today.</summary>
    private async Task ShowTimer()
    {
        var playable = await WhileOpen(ServiceLocator.LetrixManager.GetPlayableBoard());
        CountDownTo(playable is null ? Parameters.ActiveWord as LetrixTimeLimitedWord : null);
    }

    private Task OnShareClicked() => LetrixShareDialog.Display(Parameters.ActiveWord!);

    private void OnHomeClicked() => Close();
}
