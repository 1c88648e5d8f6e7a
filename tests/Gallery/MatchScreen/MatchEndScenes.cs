using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Gallery;

public static class MatchEndScenes
{
    /// <summary>The rewards wait to be taken.</summary>
    public static Task Won() => Open(5150, 4300);

    /// <summary>A pack of cards is among the rewards.</summary>
    public static Task WonPack()
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 10;
        ServiceLocator.AlbumEventManager.GetAlbumEventState(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!.EventEtid).EventIntroPopupSeen = true;
        return Won();
    }

    /// <summary>The temple is open, and the match brings a pickaxe for it.</summary>
    public static Task WonPickaxe() => WonPickaxe(games: 30);

    private static Task WonPickaxe(int games)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = games;
        TempleManager.GetEntityTemplate()!.Components.Temple.Schedule.StartTime = (long)GameTime.Now.AddDays(-1).ToUnixTime();
        return Won();
    }

    /// <summary>The player knows the ladder of wins, and this one brings no prize there.</summary>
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

    /// <summary>The rewards are taken, and the ways on stand there.</summary>
    public static async Task LevelUp()
    {
        await Open(5150, 4300, state: new LevelState { LevelIndex = 1, SeenLevelIndex = 1, XpInLevel = 45 });
        await Touch.Click("CollectButton");
        await Touch.Wait(3);
    }

    /// <summary>There is no higher level than the player's.</summary>
    public static Task HighestLevel() => Open(5150, 4300, state: new LevelState { LevelIndex = 119, SeenLevelIndex = 119, XpInLevel = 2345 });

    /// <summary>One of today's goals is reached by this match.</summary>
    public static async Task Goals()
    {
        await AchievementScenes.Play(20, 0.6);
        GameState.Player.AchievementStates[AchievementUIDailyContainer.GetGoals()[0]!.EntityTemplateId].Score = 1_000_000;
        await Open(5150, 4300);
        await Touch.Wait(3);
        await Touch.Click("CollectButton");
        await Touch.Wait(4);
    }

    /// <summary>Each feature has something to tell of the match, and the player has taken the rewards.</summary>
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

    /// <summary>The two have met before.</summary>
    public static async Task Rivals()
    {
        const long Rival = 1003;
        SampleLeague.Join();
        GameState.Player.PlayerStats = new() { GamesPlayed = 3, OpponentWins = { [Rival] = 12 }, OpponentLosses = { [Rival] = 9 } };
        await OpenTable(5150, 4300, "", opponentId: Rival);
        await Touch.Wait(3);
    }

    public static Task LongNames() => Open(12_350, 11_900, "Maximiliane-Alexandra");

    /// <summary>The table on which a match has just ended.</summary>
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
            // Players of some experience see their wins in a row first.
            await Touch.Click("ContinueButton");
            await Touch.Wait(1);
        }
    }
}
