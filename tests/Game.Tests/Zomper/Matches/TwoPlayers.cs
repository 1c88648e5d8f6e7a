namespace Studio.Game.Tests;

/// <summary>Two people at their own games, who meet through the services. Each sees and touches nothing but the own screen.</summary>
internal sealed class TwoPlayers : IDisposable
{
    public TwoPlayers()
    {
        Ana = new(time: Time);
        Ben = new(Ana);
        Enter(Ana);
        Enter(Ben);

        // Each turn brings Ana 1000 points and Ben 600: no match ends before its time by a lucky throw, nor in a draw.
        Ana.Game.Random = new SameDice(1, 1, 1, 2, 3, 4);
        Ben.Game.Random = new SameDice(5, 5, 5, 1, 2, 3);
    }

    /// <summary>The services' clock.</summary>
    public Calendar Time { get; } = new();

    public StartedGame Ana { get; }

    public StartedGame Ben { get; }

    public IEnumerable<string> Errors => Ana.Errors.Concat(Ben.Errors);

    public static T At<T>(StartedGame game, Func<T> look)
    {
        game.Game.MakeCurrent();
        return look();
    }

    public static void At(StartedGame game, Action play) => At(game, () =>
    {
        play();
        return true;
    });

    public static Match? Find(StartedGame game, string id) => At(game, () => ServiceLocator.Matches.AllMatches.GetValueOrDefault(id));

    public static bool IsOver(StartedGame game, string id) => Find(game, id)?.Status == Match.MatchStatus_Complete;

    /// <summary>Ana challenges Ben, and sits at the table.</summary>
    /// <returns>The match's id.</returns>
    public string Challenge()
    {
        long ben = At(Ben, () => GameState.Player.Id);
        return At(Ana, () =>
        {
            Ana.Game.Do(async () =>
            {
                var profile = (await ServiceLocator.Social.Profiles.LoadPlayerProfiles([ben]))[ben];
                await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, "test");
            }).WrapErrors();
            Ana.WaitForTable();
            return ServiceLocator.Matches.AllMatches.Keys.Single();
        });
    }

    /// <summary>Lets both games go on until something is true of both.</summary>
    public void WaitUntil(Func<StartedGame, bool> condition, string what)
    {
        foreach (var game in new[] { Ana, Ben })
        {
            At(game, () => game.WaitUntil(() => condition(game), what: what));
        }
    }

    /// <summary>Waits for the match to come round, and plays one turn of it.</summary>
    public static void PlayTurn(StartedGame game, string id) => At(game, () =>
    {
        WaitForTurn(game, id);
        if (!IsOver(game, id))
        {
            int turns = CountTurns();
            var player = new TablePlayer(game);
            game.WaitUntil(
                () =>
                {
                    player.Act(id);
                    return CountTurns() > turns;
                },
                what: "The turn does not end");
        }

        int CountTurns() => ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns.Count;
    });

    /// <summary>Waits until the match waits for this player or is over, and then goes to its table.</summary>
    public static void WaitForTurn(StartedGame game, string id) => At(game, () =>
    {
        game.WaitUntil(
            () => Find(game, id) is { } match && (match.ActivePlayer == GameState.Player.Id || match.Status == Match.MatchStatus_Complete), what: "The turn does not come");
        if (game.Screen is null && !IsOver(game, id))
        {
            // Whoever is at home is told there.
            game.Tap("PlayButton");
            game.WaitForTable();
        }
    });

    public void Dispose()
    {
        Ben.Dispose();
        Ana.Dispose();
    }

    /// <summary>A new player comes home.</summary>
    private static void Enter(StartedGame game) => At(game, () =>
    {
        game.StartFirstMatch();
        game.Leave();
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
    });
}
