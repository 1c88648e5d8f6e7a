/*
 * Opens the leaderboard dialog over the lobby with different sample data and connection states.
 * Open enters the board's services first, shows the dialog, waits a second and then plays the
 * given steps, such as a switch to the friends tab. Invitation enters the services in the same way
 * but shows the prompt to connect.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The leaderboard, and the invitation to connect with friends.</summary>
public static class LeaderboardScenes
{
    public static Task Everybody() => Open(new());

    public static Task EverybodyFirst() => Open(new() { Better = 0 });

    /// <summary>
    /// With no other players, the board still has one row, the player's own.
    /// </summary>
    public static Task EverybodyAlone() => Open(new() { Players = 0 });

    public static Task EverybodyLoading() => Open(new() { IsSlow = true });

    public static Task EverybodyFailed() => Open(new() { IsCut = true }, "5");

    public static Task Friends() => Open(new() { Friends = 14, IsConnected = true });

    public static Task FriendsNone() => Open(new() { IsConnected = true }, "FriendsTab, 0.6");

    public static Task FriendsNotConnected() => Open(new(), "FriendsTab, 0.6");

    public static Task FriendsConnectFails() => Open(new() { IsCut = true }, "FriendsTab, 0.6, ConnectButton");

    public static Task FriendsOffline() => Open(new() { IsOffline = true }, "FriendsTab, 0.6");

    public static async Task Invitation()
    {
        await new SampleBoard().Enter();
        SampleGame.OverLobby(() => FacebookConnectPromptDialog.Display().WrapErrors());
    }

    /// <summary>
    /// The dialog is not awaited, so the wait gives it time to appear before the steps look for its
    /// buttons. Without steps, the scene stays on the tab that the dialog opens with.
    /// </summary>
    private static async Task Open(SampleBoard board, string steps = "")
    {
        await board.Enter();
        SampleGame.OverLobby(() => LeaderboardDialog.Display(GameLeaderboardManager.Leaderboard_ProgressionScore).WrapErrors());
        await Touch.Wait(1);
        await Touch.Play(steps);
    }
}
