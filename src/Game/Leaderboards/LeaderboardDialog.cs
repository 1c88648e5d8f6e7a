namespace Studio.Game;

/// <summary>Ranks the players by progress, worldwide and among the player's friends.</summary>
public sealed class LeaderboardDialog : BaseDialog<LeaderboardDialogParams>
{
    public const string TabNameGlobal = "Global";
    public const string TabNameFriends = "Friends";

    public TabContainer TabButtons = null!;
    public LeaderboardGlobalTab Global = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    /// <param name="leaderboardName">The leaderboard for all players.</param>
    public static Task<bool> Display(string leaderboardName) => new LeaderboardDialogParams { LeaderboardName = leaderboardName }.Open();

    protected override void Show()
    {
        Parameters.Result = true;
        Global.LeaderboardName = Parameters.LeaderboardName;
        var social = ServiceLocator.Social;
        TabButtons.Init(!social.IsOffline && social.Friends.FriendCount > 0 ? TabNameFriends : TabNameGlobal);
    }
}
