/*
 * Shows the daily and weekly leaderboard dialog over the lobby, and the places outside it where
 * the boards appear. Enter prepares the player's leaderboard state and the fake services, Show
 * opens something over the lobby, and Open does so with the dialog. The times and event ids
 * written here have to agree with those that SampleDailyBoards puts into its catalog.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The daily and weekly leaderboards.</summary>
public static class DailyBoardScenes
{
    public static Task Day() => Open(new());

    /// <summary>Every other day, only the best match counts.</summary>
    public static Task DayOfTheBestMatch() => Open(new(), day: 1);

    public static Task DayFirst() => Open(new() { Place = 0 });

    public static Task DayFarDown() => Open(new() { Place = 44 });

    public static Task DayNotJoined() => Open(new() { Place = -1 });

    public static Task Week() => Open(new(), isWeekly: true);

    public static Task WeekLocked() => Open(new(), isWeekly: true, wins: 1);

    public static Task Loading() => Open(new() { IsSlow = true });

    /// <summary>
    /// Waits longer than the other scenes, so that the failure has time to appear.
    /// </summary>
    public static Task Failed() => Open(new() { IsCut = true }, seconds: 5);

    public static Task Offline() => Open(new() { IsOffline = true });

    public static Task Empty() => Open(new() { HasBoards = false });

    /// <summary>The player has won a prize on yesterday's board, which is shown first.</summary>
    public static Task Won() => Open(new() { Place = 2, HasEnded = true });

    public static async Task WonChest()
    {
        await Won();
        await Touch.Play("OpenButton, 1.5");
    }

    /// <summary>Without a prize, the new board is shown immediately.</summary>
    public static Task EndedWithoutPrize() => Open(new() { Place = 47, HasEnded = true });

    /// <summary>The points of a match fly to the board.</summary>
    public static async Task AfterAMatch()
    {
        await Enter(new(), 0, 4);
        // Board 100 is today's board of total points, the one that belongs to day 0. It is loaded
        // first, so that the end of the match has a ranking to work with.
        await ServiceLocator.Events.Service!.RefreshLeaderboards(100);
        await MatchEndScenes.Lost();
    }

    /// <summary>The leaderboard's button in the feature bar, with the player's current rank.</summary>
    public static async Task Door()
    {
        await Enter(new(), 0, 4);
        await ServiceLocator.Events.Service!.RefreshLeaderboards(100);
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    private static Task Open(SampleDailyBoards services, int day = 0, bool isWeekly = false, int wins = 9, double seconds = 1.5) =>
        Show(services, () => DailyLeaderboardDialog.Display("gallery", isWeekly).WrapErrors(), day, wins, seconds);

    private static async Task Show(SampleDailyBoards services, Action open, int day = 0, int wins = 9, double seconds = 1.5)
    {
        await Enter(services, day, wins);
        SampleGame.OverLobby(open);
        await Touch.Wait(seconds);
    }

    private static async Task Enter(SampleDailyBoards services, int day, int wins)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 12;
        var today = GameTime.Now.Date.AddHours(6);
        // Counts back to Monday: DayOfWeek is 0 on Sunday, which gives 6 days, 1 on Monday, which
        // gives 0, and 3 on Wednesday, which gives 2. Timestamp.FromDateTime below accepts only
        // UTC times, and these dates keep the kind of GameTime.Now.
        var monday = today.AddDays(-(((int)today.DayOfWeek + 6) % 7));
        player.DailyLeaderboardState = new()
        {
            DailyLeaderboardCycleIndex = day,
            DailyLeaderboardEndTime = Timestamp.FromDateTime(today.AddDays(1)),
            WeeklyLeaderboardEndTime = Timestamp.FromDateTime(monday.AddDays(7)),
            NumWeeklyWins = wins,
        };
        if (services.HasEnded)
        {
            // Event 200 is yesterday's board of total points. Its entry marks a board the player
            // took part in, whose result is still to be shown.
            player.DailyLeaderboardState.DailyLeaderboardEventStates.Add(200, new() { EventId = 200 });
        }

        ServiceLocator.DailyLeaderboardManager.Init();
        await services.Enter();
        await Touch.Wait(0.5);
    }
}
