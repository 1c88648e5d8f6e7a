/*
 * Supplies the ids by which MainScene selects its screens. Each is looked up in the scene by its
 * exact text, so it must change together with the scene's layout.
 */
namespace Studio.Game;

/// <summary>The names of the screens, as used in the scene's layout.</summary>
public sealed partial class MainScene
{
    public const string CreateAccountViewId = "CreateAccount";
    /// <summary>
    /// Also the fallback: ShowInstead opens it when another screen fails, but leaves a failure of
    /// this one to the base class.
    /// </summary>
    public const string LobbyScreenViewId = "Lobby";
    public const string GameScreenViewIdDefault = "Game";
    /// <summary>
    /// Chosen by GameScreenViewId for a nonzero variant, such as 1; variant 0 gives "Game".
    /// </summary>
    public const string GameScreenViewMiniId = "GameMini";
    public const string PlayerStatsScreenViewId = "PlayerStats";
    public const string HighScoreEventScreenViewId = "HighScoreEvent";
    public const string TotalScoreEventScreenViewId = "TotalScoreEvent";
    public const string DuelJourneyScreenViewId = "DuelJourney";
    public const string LetrixGameViewId = "Letrix";
    public const string LetrixLeaderboardViewId = "LetrixLeaderboard";
    public const string PickPrizeViewId = "PickPrize";
    public const string TempleViewId = "Temple";
    public const string DecorationViewId = "Decoration";
    public const string RankingChallengeViewId = "RankingChallenge";
    public const string PlayOffsBracketViewId = "PlayOffs";
    public const string ZomperSeasonsViewId = "ZomperSeasons";

    /// <summary>The match screen for this player's experiment variant.</summary>
    public static string GameScreenViewId => GameState.Player.GetExperimentVariant(ExperimentNames.GamescreenMini, 0) != 0 ? GameScreenViewMiniId : GameScreenViewIdDefault;
}
