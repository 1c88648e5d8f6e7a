namespace Studio.Game.Tests;

/// <summary>A player takes part in team events, in the whole game with its services.</summary>
public sealed class TeamEventRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public TeamEventRoadTest() => _game = new StartedGame(time: _time);

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static int Counted => TeamEventManager.Running!.State?.Scores.Values.Single() ?? 0;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Match_points_count_for_the_team_and_the_team_prize_is_paid_once()
    {
        Begin(EventType.TeamEventTotal);
        _game.FinishMatch(5100, 5200);
        _game.GoHome();
        _game.WaitUntil(() => Counted == 5100, 20, "The points do not arrive");

        // The services can't be reached when the next match ends, and the game is closed before they are back.
        _game.IsOnline = false;
        _game.FinishMatch(24_200, 5200);
        _game.Run(1);
        Assert.Equal((5100, 29_300), (Counted, GameEventManager.GetScore(TeamEventManager.Running!)));
        _game.Reopen();
        _game.IsOnline = true;
        _game.Start();
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 40, "The points are not sent again");
        Assert.Equal(29_300, Counted);

        _game.GoHome();
        OpenTeams();
        _game.Tap("EventsTab");
        _game.WaitUntil(() => _game.Find<TeamEventTab>().TableState.State == "table", 20, "There is no table");
        Assert.Contains(TeamEventManager.Running!.Leaderboard!.Members, member => member.PlayerId == GameState.Player.Id && member.Score == 29_300);
        _game.Tap("InterTeamTab");
        Assert.NotNull(TeamEventManager.Running.TeamLeaderboard!.Me);

        // While the services are still counting the last points, no prize is offered.
        long played = TeamEventManager.Running.UniqueId;
        _time.Ahead += TeamEventManager.Running.TimeRemainingToEnd + TimeSpan.FromMinutes(1);
        _game.Reopen();
        _game.Start();
        Assert.True(ServiceLocator.Events.GetEvent(played)!.HasEnded);
        Assert.Empty(ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: true));

        // The player is away for three weeks, and is no longer in the team. The game is killed before the prize was seen, so it is shown again, but
        // not paid again.
        _time.Ahead += TimeSpan.FromDays(21);
        _game.Reopen();
        _game.Start();
        Assert.InRange(_game.MeetPrize(prize => prize.IsForTeam).Grants.Single().GrantAmount, 2, 12);
        Assert.Empty(GameState.Player.TeamEventStates);
        int gems = Gems;
        _game.Kill();
        _game.Start();
        _game.MeetPrize(prize => prize.IsForTeam);
        Assert.Equal(gems, Gems);
        _game.GoHome();
        OpenTeams();
        _game.Run(2);
        Assert.IsType<TeamDialog>(_game.Top);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_best_score_event_counts_only_the_best_match_even_if_responses_are_lost()
    {
        Begin(EventType.TeamEventBest);
        int lost = 0;
        _game.Answering = async (request, answer) =>
        {
            var reply = await answer();
            return request.RequestUri!.Query.Contains("IncrementScore", StringComparison.Ordinal) && ++lost <= 4 ? throw new HttpRequestException("The line breaks") : reply;
        };
        foreach (int points in new[] { 3000, 5100, 4000 })
        {
            _game.FinishMatch(points, 5200);
            _game.GoHome();
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The points are not sent again");
        Assert.True(lost > 4);
        Assert.Equal(5100, Counted);
        OpenTeams();
        _game.Tap("EventsTab");
        _game.WaitUntil(() => TeamEventManager.Running!.Leaderboard?.Me?.Score == 5100, 20, "The table says something else");

        // After such a long time, the services no longer know the event, and there is nothing to claim.
        Assert.Single(GameState.Player.TeamEventStates);
        _time.Ahead += TimeSpan.FromDays(200);
        _game.Reopen();
        _game.Start();
        _game.WaitUntil(() => GameState.Player.TeamEventStates.Count == 0, 60, "The game remembers what is gone");
        Assert.Empty(ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: true));
    }

    /// <summary>Starts the game for a member of a team, a day after the beginning of an event.</summary>
    private void Begin(EventType type)
    {
        _time.GoToRound(days: 14, daysIn: type == EventType.TeamEventTotal ? 1 : 8);
        _game.StartAtHome(matches: 12);

        // The services create the bots' teams soon after their start.
        var teams = Task.FromResult<List<TeamSummary>?>([]);
        _game.WaitUntil(
            () => teams.IsCompleted && (teams.Result is { Count: > 0 } || (teams = _game.Game.Do(ServiceLocator.Teams.Recommend)).IsCanceled), 20, "There are no teams");
        OpenTeams();
        _game.Tap("OpenJoinButton");
        _game.WaitUntil(() => ServiceLocator.Teams.MyTeam is not null, 20, "Nobody lets the player in");
        _game.Run(1);
        _game.PressBack();
        Assert.Equal(type, TeamEventManager.Running!.Configuration.Scope.Type);
    }

    private void OpenTeams()
    {
        _game.Game.Do(() => TeamDialog.Display().WrapErrors());
        _game.WaitUntil(() => _game.Top is not null, 20, "The teams do not open");
        _game.Run(1);
    }
}
