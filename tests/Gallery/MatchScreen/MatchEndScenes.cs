using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Gallery;

public static class MatchEndScenes
{
    /// <summary>The rewards can be claimed.</summary>
    public static Task Won() => Open(5150, 4300);

    /// <summary>The rewards include a pack of cards.</summary>
    public static Task WonPack()
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 10;
        ServiceLocator.AlbumEventManager.GetAlbumEventState(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!.EventEtid).EventIntroPopupSeen = true;
        return Won();
    }

    /// <summary>The temple is open, and the rewards include a pickaxe for it.</summary>
    public static Task WonPickaxe() => WonPickaxe(games: 30);

    private static Task WonPickaxe(int games)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = games;
        TempleManager.GetEntityTemplate()!.Components.Temple.Schedule.StartTime = (long)GameTime.Now.AddDays(-1).ToUnixTime();
        return Won();
    }

    /// <summary>A win that is only counted on the panel, because the player knows the streak's ladder and has won no prize there.</summary>
    public static Task WonInARow()
    {
        GameState.Player.PlayerStats = new() { CurrentWinStreak = 3 };
        return WonPickaxe(games: 60);
    }

    /// <summary>A video doubles the rewards.</summary>
    public static Task Double()
    {
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.DoubleRewards] = "1" });
        return Won();
    }

    public static Task Lost() => Open(3200, 5050);

    public static Task Draw() => Open(5000, 5000);

    /// <summary>The rewards have been claimed, and the buttons for what to do next are shown.</summary>
    public static async Task LevelUp()
    {
        await Open(5150, 4300, state: new LevelState { LevelIndex = 1, SeenLevelIndex = 1, XpInLevel = 45 });
        await Touch.Click("CollectButton");
        await Touch.Wait(3);
    }

    /// <summary>The player has reached the highest level.</summary>
    public static Task HighestLevel() => Open(5150, 4300, state: new LevelState { LevelIndex = 119, SeenLevelIndex = 119, XpInLevel = 2345 });

    /// <summary>The match has completed one of today's goals.</summary>
    public static async Task Goals()
    {
        await AchievementScenes.Play(20, 0.6);
        GameState.Player.AchievementStates[AchievementUIDailyContainer.GetGoals()[0]!.EntityTemplateId].Score = 1_000_000;
        await Open(5150, 4300);
        await Touch.Wait(3);
        await Touch.Click("CollectButton");
        await Touch.Wait(4);
    }

    /// <summary>Every feature reports something about the match, and the player has claimed the rewards.</summary>
    public static async Task Everything()
    {
        SampleLeague.Join();
        var player = GameState.Player;
        player.PlayerStats = new() { GamesPlayed = 60 };
        ServiceLocator.ZomperSeasons.GetState().CurrentDivision = 7;
        player.RaceModeState = new()
        {
            BotIds = { 1003, 1014, 1025, 1036 },
            StartedAt = Timestamp.FromDateTime(GameTime.Now.AddHours(-2)),
            EndsAt = Timestamp.FromDateTime(GameTime.Now.AddHours(17)),
        };
        await Open(5150, 4300);
        await Touch.Click("CollectButton");
        await Touch.Wait(1.5);
    }

    /// <summary>The two players have met before.</summary>
    public static async Task Rivals()
    {
        const long Rival = 1003;
        SampleLeague.Join();
        GameState.Player.PlayerStats = new() { GamesPlayed = 3, OpponentWins = { [Rival] = 12 }, OpponentLosses = { [Rival] = 9 } };
        await OpenTable(5150, 4300, "", opponentId: Rival);
        await Touch.Wait(3);
    }

    public static Task LongNames() => Open(12_350, 11_900, "Maximiliane-Alexandra");

    /// <summary>Opens the table of a match that has just ended.</summary>
    public static async Task OpenTable(int playerScore, int opponentScore, string opponent = "Mia", LevelState? state = null, long opponentId = -1)
    {
        GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = state ?? new LevelState { LevelIndex = 18, SeenLevelIndex = 18, XpInLevel = 120 };
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, opponentId, "fox", opponent, 0, "classic"))!;
        await SampleGame.PlayTurns(id, playerScore, opponentScore);
        await MatchScenes.OpenTable(id);
    }

    internal static async Task Open(int playerScore, int opponentScore, string opponent = "Mia", LevelState? state = null)
    {
        await OpenTable(playerScore, opponentScore, opponent, state);
        await Touch.Wait(3);
        if (ServiceLocator.UI.IsDialogOpen)
        {
            // Experienced players first see their win streak.
            await Touch.Click("ContinueButton");
            await Touch.Wait(1);
        }
    }
}
