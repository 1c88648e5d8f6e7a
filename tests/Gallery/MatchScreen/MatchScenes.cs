using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class MatchScenes
{
    /// <summary>Before the player's first roll.</summary>
    public static Task FirstRoll() => Open(PlayerTurnStatus.StartTurn);

    /// <summary>Two rows of dice on the board, and three dice on the tray.</summary>
    public static Task Rolled() => Open(PlayerTurnStatus.TurnStarted, turn =>
    {
        turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1 } });
        turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 5, 5 } });
        turn.Dice.Add([1, 5, 3]);
    });

    /// <summary>Late in a match, after three rolls, against an opponent with a long name.</summary>
    public static Task LateInAMatch() => Open(PlayerTurnStatus.TurnStarted, turn =>
    {
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
        AddRounds("Wolfgang Amadeus von Hohenstein");
        turn.Boards[0].Rows.Add([Row(5), Row(1, 1, 1), Row(1)]);
        turn.Dice.Add([5]);
    });

    /// <summary>A video for gems is offered beside the power-ups.</summary>
    public static Task VideoInTurn()
    {
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
        return Rolled();
    }

    /// <summary>The player's dice have a collected style, both on the tray and on the board.</summary>
    public static Task WornDice() => Wear("e_tile_doughnut", 3, Rolled);

    public static Task WornFlatDice() => Wear("e_tile_strawberry", 4, Rolled, dice3d: 0);

    public static Task WornRolling() => Wear("e_tile_rocket", 1, Rolling);

    private static Task Wear(string look, int level, Func<Task> scene, int dice3d = 1)
    {
        var player = GameState.Player;
        player.PlayerStats = new PlayerStatistics { GamesPlayed = 3 };
        player.InitializeExperiments();
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        player.ExperimentOverrides[ExperimentNames.Dice3D] = dice3d;
        int tile = player.GetEntityTemplateByNameThisIsExpensive(look)!.EntityTemplateId;
        player.CosmeticsState = new() { EquippedTileEtid = tile, TileStates = { [tile] = new() { Level = level } } };
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        return scene();
    }

    /// <summary>The chest beside the dice is half full.</summary>
    public static Task WithChest()
    {
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 3 };
        GameState.Player.TurnProgressChestState = new()
        {
            CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
            CurrentChestIndex = 2,
            CurrentProgress = 4350,
            CurrentThreshold = 8000,
        };
        return Rolled();
    }

    public static async Task Picked()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([4, 1, 4, 4, 5, 3]));
        await Touch.Wait(0.5);
    }

    /// <summary>Six dice are being rolled.</summary>
    public static async Task Rolling()
    {
        await Open(PlayerTurnStatus.StartTurn);
        await Touch.Wait(0.2);
        await Touch.Click("RollFirstButton");
    }

    /// <summary>The same with 3D dice.</summary>
    public static Task Rolling3D()
    {
        GameState.Player.InitializeExperiments();
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.Dice3D] = "1" });
        return Rolling();
    }

    /// <summary>A selected die flies to its row, and the other dice make space.</summary>
    public static async Task Picking()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([4, 1, 4, 4, 5, 1]));
        await Pick(1, 1, 5);
    }

    /// <summary>A great throw, which earns league cups.</summary>
    public static async Task GreatThrow()
    {
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([4, 4, 4, 4, 2, 3]));
        await Touch.Wait(0.1);
    }

    /// <summary>The first throw already scores nothing, so no points are lost.</summary>
    public static async Task BustAtOnce()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([2, 3, 4, 6, 2, 3]));
        await Touch.Wait(2.5);
    }

    /// <summary>One of the selected dice doesn't score, so the player can't roll again.</summary>
    public static async Task DeadDice()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([2, 4, 5, 4, 6, 4]));
        await Pick(5, 6);
        await Touch.Click("RollButton");
        await Touch.Wait(0.5);
    }

    /// <summary>Nothing on the tray scores. The player loses the turn's points, or undoes the throw.</summary>
    public static async Task Bust()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn =>
        {
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1 } });
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 5, 5 } });
            turn.Dice.Add([2, 3, 4]);
        });
        await Touch.Wait(1.5);
    }

    /// <summary>Enough points are at stake to offer a video that saves them.</summary>
    public static async Task LargeBust()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn =>
        {
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1, 1, 1, 1 } });
            turn.Dice.Add([2, 3]);
        });
        await Touch.Wait(2);
    }

    /// <summary>The player has used up today's videos.</summary>
    public static Task BustWithoutVideos()
    {
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.UndoZomperRv] = "1" });
        GameState.Player.ZomperUndoState = new() { RvsLeft = 0, RvsResetAt = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddHours(7)) };
        return LargeBust();
    }

    /// <summary>The tutorial's dice, with two selected to be rolled again.</summary>
    public static async Task ReRoll()
    {
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
        GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([5, 2, 5, 5, 5, 3]));
        await Touch.Wait(2);
        await Touch.Click("ReRollPowerUpButton");
        await Touch.Click("DiceTrayCells");
    }

    public static async Task Settings()
    {
        await Open(PlayerTurnStatus.StartTurn);
        await Touch.Click("SettingsButton");
    }

    public static async Task GoalHelp()
    {
        await Open(PlayerTurnStatus.StartTurn);
        await Touch.Click("GoalHelpButton");
    }

    public static Task TutorialStart() => Open(PlayerTurnStatus.StartTurn, mode: "ftue");

    public static Task TutorialRoll()
    {
        GameState.Player.Flags[MatchTutorials.MainFlag] = 4;
        return Open(PlayerTurnStatus.StartTurn, mode: "ftue");
    }

    /// <summary>The tutorial's bust, which can be undone for free.</summary>
    public static async Task TutorialBust()
    {
        await Open(PlayerTurnStatus.TurnStarted, mode: "ftue", prepare: turn =>
        {
            GameState.Player.LocalMatches.Values.Last().GameState.Turns.Add(new MatchGameStateTurn { PlayerId = GameState.Player.Id, Score = 450 });
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1, 2, 3, 4, 5, 6 } });
            turn.Boards.Add(new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { 1, 5 } } } });
            turn.Dice.Add([2, 3, 4, 6]);
        });
        await Touch.Wait(2);
        await Touch.Click("TapCatcher");
    }

    public static Task TutorialPick() => Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([2, 3, 5, 3, 6, 4]), "ftue");

    /// <summary>Adds some played rounds to the match that was started last.</summary>
    /// <param name="name">The opponent's name.</param>
    /// <param name="lastTurn">The rows of dice that the opponent has just banked.</param>
    internal static void AddRounds(string name, params int[][] lastTurn)
    {
        var match = GameState.Player.LocalMatches.Values.Last();
        match.OpponentName = name;
        foreach (var (mine, other) in new[] { (1250, 800), (0, 1450), (2400, 0), (350, 1450) })
        {
            match.GameState.Turns.Add(new MatchGameStateTurn { PlayerId = GameState.Player.Id, Score = mine });
            match.GameState.Turns.Add(new MatchGameStateTurn { PlayerId = match.OpponentId, Score = other });
        }

        match.GameState.Turns[^1].Boards.Add(new RoundBoardState { Rows = { lastTurn.Select(Row) } });
    }

    private static RoundBoardRowState Row(params int[] dice) => new() { Dice = { dice } };

    /// <summary>Opens the table with a turn in the given state.</summary>
    internal static async Task<GameScreenView> Open(
        PlayerTurnStatus status, Action<PlayerTurnState>? prepare = null, string mode = "classic", bool simulateLookingForOpponent = false)
    {
        var zomper = ServiceLocator.Zomper;
        string id = (await zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, -1, "fox", "Mia", 0, mode))!;
        var turn = zomper.GetPlayerTurnState(id, GameState.Player);
        turn.Status = status;
        prepare?.Invoke(turn);
        return await OpenTable(id, simulateLookingForOpponent);
    }

    /// <summary>Opens the table of a match in its current state.</summary>
    internal static async Task<GameScreenView> OpenTable(string id, bool simulateLookingForOpponent = false)
    {
        var screen = EngineApp.Current.Layouts.Create<GameScreenView>("UI/MatchScreen/GameScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, "Game");
        await screen.Setup(new GameScreenView.Args(id, simulateLookingForOpponent));
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        return screen;
    }

    private static async Task Pick(params int[] values)
    {
        foreach (int value in values)
        {
            var dice = EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<GameDice>());
            ((IPointerClick)dice.Last(die => die.DiceValue == value && !die.IsSelected)).OnPointerClick(null!);
            await Touch.Wait(0.5);
        }
    }
}
