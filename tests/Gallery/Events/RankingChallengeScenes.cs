/*
 * Shows the ranking challenge as a screen, as a card in the lobby and as a match on the table.
 * Enter starts the fake services and fills in the days played so far. After it, Open creates the
 * screen and runs its life cycle by hand, while OpenMatch creates a local match and submits turns
 * to it. The points given to SampleRankingChallenge end up both in the services' answers and in
 * the player's saved days.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The ranking challenge, a week of matches with ten turns.</summary>
public static class RankingChallengeScenes
{
    /// <summary>
    /// With 0 points, Enter opens only the two past days, so today has no saved state.
    /// </summary>
    public static Task NotJoined() => Open(new() { Points = 0 });

    public static Task Intro() => Open(new() { Points = 0 }, isNew: true);

    public static Task Running() => Open(new(), plays: 1);

    public static Task First() => Open(new() { Points = 10_900 }, plays: 2);

    public static Task FarDown() => Open(new() { Points = 3450 }, plays: 3);

    public static async Task Week()
    {
        await Open(new(), plays: 2);
        await Touch.Click("WholeWeek");
        await Touch.Wait(1);
    }

    public static Task Loading() => Open(new() { IsSlow = true }, plays: 1);

    public static Task Failed() => Open(new() { IsCut = true }, plays: 1, seconds: 6);

    public static Task Offline() => Open(new() { IsOffline = true });

    public static Task Empty() => Open(new() { HasChallenge = false });

    public static Task Won() => Open(new() { Points = 8900, IsDayOver = true }, plays: 3, seconds: 3);

    public static Task EndedWithoutPrize() => Open(new() { Points = 3450, IsDayOver = true }, plays: 3, seconds: 3);

    public static Task WeekWon() => Open(new() { Points = 9900, IsWeekOver = true }, plays: 3, seconds: 3);

    public static async Task Card()
    {
        await Enter(new(), 1);
        await SampleGame.OpenCard(RankingChallengeFeature.Card);
    }

    public static Task Start() => OpenMatch(0, 0.8);

    public static Task Turn() => OpenMatch(4, 0.5);

    public static Task Table() => OpenMatch(4, 2.5);

    /// <summary>
    /// Ten turns add up to 7300 points, more than the 3000 reached earlier today. Worse plays the
    /// same turns against 9000.
    /// </summary>
    public static Task Best() => OpenMatch(10, 3);

    public static Task Worse() => OpenMatch(10, 3, today: 9000);

    private static async Task OpenMatch(int turns, double seconds, int today = 3000)
    {
        await Enter(new() { Points = today }, 1);
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(
            LocalMatchType.RankingChallenge, RankingChallengeManager.MatchId, 0, -1, "", "", SampleRankingChallenge.DayId(2), RankingChallengeManager.MatchId))!;
        for (int i = 0; i < turns; i++)
        {
            // Every fourth turn, starting with the third, scores nothing; the others grow by 100
            // per index. Four turns give 450, 550, 0 and 750, together 1750.
            await MatchLocalSubmitTurnCommand.Create(id, i % 4 == 2 ? 0 : 450 + (i * 100), botSubmit: false, []).Enqueue();
        }

        // After ten turns the match is complete, and there is no turn left to accept. Otherwise
        // the status is set after the command, so that the table opens with the intro or with the
        // start of a turn.
        if (turns < 10)
        {
            await MatchPlayerTurnAcceptCommand.Create(id).Enqueue();
            GameState.Player.PlayerTurnStates[id].Status = turns > 0 ? PlayerTurnStatus.StartTurn : PlayerTurnStatus.Intro;
        }

        await MatchScenes.OpenTable(id);
        await Touch.Wait(seconds);
    }

    private static async Task Open(SampleRankingChallenge services, int plays = 0, double seconds = 1.5, bool isNew = false)
    {
        await Enter(services, plays);
        // Written in both cases, and before the view is set up, so that the intro appears only in
        // the scene that asks for it.
        GameState.Player.Flags[RankingChallengeIntroDialog.SeenFlag] = isNew ? 0 : 1;
        var screen = EngineApp.Current.Layouts.Create<RankingChallengeView>("UI/RankingChallenge/RankingChallengeView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.RankingChallengeViewId);
        await screen.Setup(null);
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(seconds);
    }

    private static async Task Enter(SampleRankingChallenge services, int plays)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 42;
        ServiceLocator.RankingChallenge.Init();
        await services.Enter();
        // Days 0 and 1 are over: two plays each, and resolved. Day 2 is today, with the given
        // number of plays, and exists only if the player has points.
        for (int day = 0; day < (services.Points > 0 ? 3 : 2); day++)
        {
            var state = RankingDay.Open(player, SampleRankingChallenge.WeekId, day, SampleRankingChallenge.DayId(day)).Daily!;
            (state.PlayCount, state.BestScore, state.Resolved) = (day == 2 ? plays : 2, services.GetPoints(day), day < 2);
            await RankingChallengeSetBotScoresCommand.Create(SampleRankingChallenge.WeekId, day).Enqueue();
        }

        await Touch.Wait(0.5);
    }
}
