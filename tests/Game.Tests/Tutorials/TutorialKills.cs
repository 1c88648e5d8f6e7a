namespace Studio.Game.Tests;

/// <summary>
/// Kills the game at each step of a tutorial. At the next start the tutorial must start again, and its reward must only be granted once.
/// </summary>
internal sealed class TutorialKills : IDisposable
{
    /// <summary>The lobby's tutorials, the number of matches after which they start, and the gems that they grant.</summary>
    public static readonly (string Name, int Matches, int Gems)[] All =
    [
        ("e_ftue_tiles", 2, 20), ("e_ftue_leagues", 4, 0), ("e_ftue_events", 13, 0),
    ];

    private readonly StartedGame _game = new();

    private static bool IsComplete(string name) => GameState.Player.IsUXScriptComplete(ET.Get(ET.IdOf(name))!);

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    /// <summary>Plays a tutorial repeatedly, killing the game one step later each time, until the tutorial is completed.</summary>
    /// <returns>The number of kills, and the gems gained in total.</returns>
    public (int Kills, int Gems) Play(string name, int matches)
    {
        _game.StartAtHome(matches);
        _game.MakeNewsOnly(name);

        // Direct changes to the player record are saved with the next command.
        _game.Do(() => SetFlagCommand.Create("killed", 0).Enqueue()).WrapErrors();
        _game.Do(() => ServiceLocator.SimulationManager.ForceSave());
        _game.Run(1);
        int gems = Gems;
        _game.ComeAgain();
        for (int kills = 0; ; kills++)
        {
            Assert.True(name == ServiceLocator.UXScripts.ActiveDriver?.ScriptName, $"After {kills} kills {name} doesn't begin, but {ServiceLocator.UXScripts.ActiveDriver?.ScriptName} {_game.Top}");
            for (int steps = 0; steps < kills && _game.FollowTutorial(); steps++)
            {
                // One step more than before the last kill.
            }

            if (IsComplete(name))
            {
                return (kills, Gems - gems);
            }

            _game.Kill();
            _game.StartToScreen();
            if (_game.Screen is not null)
            {
                // The player's first match was resumed.
                _game.Leave();
            }

            _game.Run(1);
        }
    }
}
