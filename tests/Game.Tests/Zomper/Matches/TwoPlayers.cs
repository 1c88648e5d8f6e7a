namespace Studio.Game.Tests;

/// <summary>Two people with their own games, which are connected by the services. Each of them only sees and taps their own screen.</summary>
internal sealed class TwoPlayers : IDisposable
{
    public TwoPlayers()
    {
        Ana = new(time: Time);
        Ben = new(Ana);
        Enter(Ana);
        Enter(Ben);

        // Each turn scores 1000 points for Ana and 600 for Ben, so that no match ends early because of a lucky roll, or in a draw.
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

    /// <summary>Ana challenges Ben, and waits at the table.</summary>
    /// <returns>The id of the match.</returns>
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

    /// <summary>Runs both games until the condition is met for both.</summary>
    public void WaitUntil(Func<StartedGame, bool> condition, string what)
    {
        foreach (var game in new[] { Ana, Ben })
        {
            At(game, () => game.WaitUntil(() => condition(game), what: what));
        }
    }

    /// <summary>Waits for the player's turn, and plays it.</summary>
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

    /// <summary>Waits until it is the player's turn or the match is over, and then opens the table.</summary>
    public static void WaitForTurn(StartedGame game, string id) => At(game, () =>
    {
        game.WaitUntil(
            () => Find(game, id) is { } match && (match.ActivePlayer == GameState.Player.Id || match.Status == Match.MatchStatus_Complete), what: "The turn does not come");
        if (game.Screen is null && !IsOver(game, id))
        {
            // On the home screen, a button leads to the match.
            game.Tap("PlayButton");
            game.WaitForTable();
        }
    });

    public void Dispose()
    {
        Ben.Dispose();
        Ana.Dispose();
    }

    /// <summary>Starts the game for a new player, and goes to the home screen.</summary>
    private static void Enter(StartedGame game) => At(game, () =>
    {
        game.StartFirstMatch();
        game.Leave();
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
    });
}
