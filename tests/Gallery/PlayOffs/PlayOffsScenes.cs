/*
 * Shows the play-offs' bracket, match table, lobby cards and announcement at chosen points of a
 * tournament. Enter signs in to sample services and brings the shared play-offs state to the
 * wanted point by really completing matches, not by writing the final phase. Open then creates the
 * bracket with Show and waits; OpenHome, OpenMatch and Return use the same Enter but continue with
 * a card, a table or a later visit. Enter has to finish before any view is created.
 */
using System.Text.Json.Nodes;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The play-offs, a knock-out tournament, in each of their phases.</summary>
public static class PlayOffsScenes
{
    /// <summary>
    /// A fixed seed keeps the bracket the same in each run. It isn't applied in the idle phase,
    /// where Enter returns early.
    /// </summary>
    private const long Seed = 12;

    public static Task Free() => Open(PlayOffsPhase.PlayOffsIdle, 0);

    public static Task Paid() => Open(PlayOffsPhase.PlayOffsIdle, 0, hasPlayed: true);

    public static async Task Entered()
    {
        await Open(PlayOffsPhase.PlayOffsIdle, 0);
        await Touch.Click("PlayFreeButton");
        await Touch.Wait(3.2);
    }

    public static async Task Drawn()
    {
        await Open(PlayOffsPhase.PlayOffsIdle, 0);
        await Touch.Click("PlayFreeButton");
        await Touch.Wait(5.1);
    }

    public static Task Offline() => Open(PlayOffsPhase.PlayOffsIdle, 0, new() { IsCut = true }, hasPlayed: true);

    public static async Task NobodyThere()
    {
        // Offline enters with hasPlayed set, which is why the button with a cost is clicked here
        // and not the free one.
        await Offline();
        await Touch.Click("PlayCostButton");
        await Touch.Wait(2);
    }

    /// <summary>
    /// The same state as QuarterFinal, captured after 1 second instead of 4, while the results
    /// still come in.
    /// </summary>
    public static Task ResultsComeIn() => Open(PlayOffsPhase.PlayOffsWon, 1, seconds: 1);

    public static Task QuarterFinal() => Open(PlayOffsPhase.PlayOffsWon, 1, seconds: 4);

    public static Task Semifinal() => Open(PlayOffsPhase.PlayOffsWon, 2, seconds: 4);

    public static Task Final() => Open(PlayOffsPhase.PlayOffsWon, 3, seconds: 4);

    public static Task LostAtOnce() => Open(PlayOffsPhase.PlayOffsLost, 0, seconds: 4);

    public static Task LostTheFinal() => Open(PlayOffsPhase.PlayOffsLost, 3, seconds: 4);

    public static Task Champion() => Open(PlayOffsPhase.PlayOffsChampion, 4, seconds: 2);

    public static async Task Missed()
    {
        await Return(PlayOffsPhase.PlayOffsWon, 2, 901);
        await Touch.Wait(1);
    }

    public static async Task Claimed()
    {
        await Open(PlayOffsPhase.PlayOffsChampion, 4);
        await Touch.Click("ClaimButton");
        await Touch.Wait(1.5);
    }

    public static async Task Leaving()
    {
        await Open(PlayOffsPhase.PlayOffsWon, 1, seconds: 3.5);
        await Touch.Click("BackButton");
        await Touch.Wait(1);
    }

    public static async Task Help()
    {
        await Open(PlayOffsPhase.PlayOffsIdle, 0);
        await Touch.Click("HelpButton");
        await Touch.Wait(1);
    }

    public static async Task Announcement()
    {
        await Enter(new(), PlayOffsPhase.PlayOffsIdle, 0);
        SampleGame.Announce(KnownETs.FeaturePlayOffs);
        await Touch.Wait(1);
    }

    public static Task Card() => OpenHome(PlayOffsPhase.PlayOffsIdle);

    public static Task CardOfChampion() => OpenHome(PlayOffsPhase.PlayOffsChampion);

    public static async Task Tab()
    {
        await Enter(new(), PlayOffsPhase.PlayOffsIdle, 0, hasPlayed: true);
        SampleGame.OpenLobby();
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    public static Task Table() => OpenMatch(0, 0);

    public static Task MatchWon() => OpenMatch(5300, 4100);

    public static Task MatchLost() => OpenMatch(4100, 5300);

    public static Task MatchDrawn() => OpenMatch(5200, 5200);

    /// <summary>Returns to the bracket after some time.</summary>
    /// <param name="round">The round to play next. After a defeat, the round that was lost.</param>
    public static async Task Return(PlayOffsPhase phase, int round, int secondsAway)
    {
        await Enter(new(), phase, round);
        // Moves the last change into the past, as if the player had been away. This belongs
        // between Enter, which plays the matches, and Show, which presents the state.
        ServiceLocator.PlayOffs.GetState().LastStateChangeAt -= secondsAway;
        await Show();
    }

    private static async Task OpenHome(PlayOffsPhase phase)
    {
        // A champion has won four rounds, so any phase but idle asks Enter for four matches.
        await Enter(new(), phase, phase == PlayOffsPhase.PlayOffsIdle ? 0 : 4, hasPlayed: true);
        await SampleGame.OpenCard(PlayOffsFeature.Card);
    }

    private static async Task OpenMatch(int mine, int others)
    {
        // With this phase, Enter plays no matches and sets the round directly, leaving the
        // tournament ready for BeginPlayOffsMatch.
        await Enter(new(), PlayOffsPhase.PlayOffsInitializing, 2);
        await ServiceLocator.PlayOffs.LoadBracketBotProfiles();
        await ServiceLocator.PlayOffs.BeginPlayOffsMatch();
        const string id = PlayOffsManager.PlayOffsMatchId;
        // Table passes 0 and skips the turns, so it shows the match before anybody has scored. The
        // other scenes play up to the given scores, such as 5300 to 4100.
        if (mine > 0)
        {
            await SampleGame.PlayTurns(id, mine, others);
        }

        await MatchPlayerTurnAcceptCommand.Create(id).Enqueue();
        await MatchScenes.OpenTable(id);
        await Touch.Wait(2.5);
    }

    private static async Task Open(PlayOffsPhase phase, int round, SamplePlayOffs? services = null, bool hasPlayed = false, double seconds = 1)
    {
        await Enter(services ?? new(), phase, round, hasPlayed);
        await Show();
        await Touch.Wait(seconds);
    }

    private static async Task Show()
    {
        // The view is created directly on the canvas, so its life cycle is run by hand here: Init,
        // Setup, OnShowing, OnShown, in this order.
        var screen = EngineApp.Current.Layouts.Create<PlayOffsBracketView>("UI/PlayOffs/PlayOffsBracketView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.PlayOffsBracketViewId);
        await screen.Setup(null);
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
    }

    /// <param name="round">The round to play next. After a defeat, the round that was lost.</param>
    private static async Task Enter(SamplePlayOffs services, PlayOffsPhase phase, int round, bool hasPlayed = false)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 60;
        await services.Enter();
        var run = ServiceLocator.PlayOffs.GetState();
        run.HasEverPlayed = hasPlayed;
        if (hasPlayed)
        {
            // Dates the timer of the free entry 9000 back, so that the player counts as having
            // used it before.
            player.ClientTimers[PlayOffsManager.FreeEntryTimerName] = LocalMatch.Now - 9000;
        }

        if (phase == PlayOffsPhase.PlayOffsIdle)
        {
            return;
        }

        await UpdatePlayOffsPhaseCommand.Create(PlayOffsPhase.PlayOffsInitializing).Enqueue();
        // Set after the command, so that this seed stands whatever the command writes.
        run.BracketSeed = Seed;
        // The number of matches to complete. A defeat needs one more than its round: PlayOffsLost
        // with round 3 gives 4 matches, three won and the last one lost, while PlayOffsWon with
        // round 3 gives 3 wins.
        int played = phase == PlayOffsPhase.PlayOffsLost ? round + 1 : phase == PlayOffsPhase.PlayOffsInitializing ? 0 : round;
        // When matches are played below, counting starts at 0 and HandleMatchComplete has to
        // advance the tournament. Without matches, the round is written directly.
        run.CurrentRound = phase == PlayOffsPhase.PlayOffsInitializing ? round : 0;
        for (int i = 0; i < played; i++)
        {
            await UpdatePlayOffsPhaseCommand.Create(PlayOffsPhase.PlayOffsInMatch).Enqueue();
            bool isLost = phase == PlayOffsPhase.PlayOffsLost && i == round;
            // Scores vary by round so that the bracket doesn't repeat itself: the first win is
            // 5150 to 3900, the third 5350 to 4400. A defeat is 4300 to 5450.
            await ServiceLocator.PlayOffs.HandleMatchComplete(!isLost, draw: false, isLost ? 4300 : 5150 + (i * 100), isLost ? 5450 : 3900 + (i * 250));
        }
    }

    private sealed class SamplePlayOffs : SampleServices
    {
        protected override JsonObject Init() => new()
        {
            ["CurrentPlayer"] = Profile(Me),
            ["AvatarOptions"] = new JsonArray("fox"),
            ["Bots"] = new JsonArray([.. Enumerable.Range(600, 40).Select(id => (JsonNode)id)]),
        };

        /// <summary>
        /// Requests get an empty object whatever their address; the useful data, such as the 40
        /// bots with ids 600 to 639, comes from Init.
        /// </summary>
        protected override JsonObject Answer(string address, JsonNode? body) => [];
    }
}
