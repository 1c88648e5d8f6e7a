namespace Studio.Game.Tests;

/// <summary>Two people at their own games, who meet through the services.</summary>
public sealed class TwoPlayersTest : IDisposable
{
    private readonly TableGame _ana = new();
    private readonly TableGame _ben;

    public TwoPlayersTest() => _ben = new(_ana.Started);

    public void Dispose()
    {
        _ben.Dispose();
        _ana.Dispose();
    }

    [Fact]
    public void They_play_a_match_turn_by_turn_and_both_see_its_end()
    {
        Enter(_ana);
        Enter(_ben);
        long ben = Turn(_ben, () => GameState.Player.Id);

        string id = Turn(_ana, () =>
        {
            Challenge(ben);
            _ana.WaitForTable();
            return ServiceLocator.Matches.AllMatches.Keys.Single();
        });
        var order = new[] { _ana, _ben };
        for (int i = 0; i < 60 && !IsOver(order[i % 2], id); i++)
        {
            Turn(order[i % 2], () => PlayTurn(order[i % 2], id));
        }

        var ends = order.Select(game => Turn(game, () =>
        {
            game.Started.WaitUntil(() => ServiceLocator.Matches.AllMatches[id].Status == Match.MatchStatus_Complete, what: "The match has no end");
            var match = ServiceLocator.Matches.AllMatches[id];
            return (string.Join(',', match.WinningPlayers), match.DeserializedGameState!.ToString());
        })).ToList();
        Assert.Equal(ends[0], ends[1]);
        Assert.Empty(_ana.Started.Errors.Concat(_ben.Started.Errors));
    }

    private static T Turn<T>(TableGame game, Func<T> play)
    {
        game.Started.Game.MakeCurrent();
        return play();
    }

    private static void Turn(TableGame game, Action play) => Turn(game, () =>
    {
        play();
        return true;
    });

    /// <summary>A new player comes home.</summary>
    private static void Enter(TableGame game) => Turn(game, () =>
    {
        game.Start();
        game.Started.Tap("GuestButton");
        game.Started.Tap("SubmitButton");
        game.WaitForTable();
        game.Leave();
    });

    private void Challenge(long playerId) => _ana.Started.Game.Do(async () =>
    {
        var profile = (await ServiceLocator.Social.Profiles.LoadPlayerProfiles([playerId]))[playerId];
        await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, "test");
    }).WrapErrors();

    private static bool IsOver(TableGame game, string id) => Turn(game, () =>
        ServiceLocator.Matches.AllMatches.GetValueOrDefault(id)?.Status == Match.MatchStatus_Complete);

    /// <summary>Waits for the match to come round, and plays one turn of it.</summary>
    private static void PlayTurn(TableGame game, string id)
    {
        game.Started.WaitUntil(
            () => ServiceLocator.Matches.AllMatches.GetValueOrDefault(id) is { } match && (match.ActivePlayer == GameState.Player.Id || match.Status == Match.MatchStatus_Complete),
            what: "The turn does not come");
        if (ServiceLocator.Matches.AllMatches[id].Status == Match.MatchStatus_Complete)
        {
            return;
        }

        if (game.Screen is null)
        {
            // Whoever is at home is told there.
            game.Started.WaitUntil(
                () => ServiceLocator.UI.ActiveScene!.GetActiveScreenView()!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>().Any(), what: "The list does not show the match");
            game.Open(id);
        }

        int turns = ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns.Count;
        var player = new TablePlayer(game);
        for (int i = 0; i < 500 && ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns.Count == turns; i++)
        {
            player.Act(id);
        }

        Assert.True(ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns.Count > turns, "The turn does not end");
    }
}
