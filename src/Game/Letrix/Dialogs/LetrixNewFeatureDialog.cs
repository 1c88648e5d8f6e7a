namespace Studio.Game;

/// <summary>Announces the word game once, and opens it.</summary>
public sealed class LetrixNewFeatureDialog : BaseDialog
{
    private const string SeenFlag = "has_seen_letrix_new_feature";

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    /// <summary>
    /// Returns true if a word is available and the player has finished a match, but hasn't seen the announcement or found the game alone.
    /// </summary>
    public static async Task<bool> ShouldDisplay() =>
        Letrix.IsFeatureUnlocked && GameState.Player.PlayerStats?.GamesPlayed > 0 && GameState.Player.GetFlag(SeenFlag, 0) == 0 && !HasPlayed && await Letrix.GetPlayableBoard() is not null;

    private static bool HasPlayed =>
        GameState.Player.LetrixBoardStates.Values.Any(board => board.BoardWordStates.Values.Any(word => word.LastStartTime is not null));

    public static Task<bool> Display() => new LetrixNewFeatureDialogParams().Open();

    protected override void Show() => SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();

    private async Task OnCloseClicked()
    {
        Close();
        if (await Letrix.GetFreeBoard() is > 0 and var etid)
        {
            await Letrix.BeginLetrixGame(etid, "new_feature", "", isProgressionQuest: false);
        }
    }
}
