namespace Studio.Game.Tests;

/// <summary>Ends the program like an empty battery at each step of a tutorial. Started again, the game begins it anew, and gives what it gives once.</summary>
internal sealed class TutorialKills : IDisposable
{
    /// <summary>The tutorials of the lobby, from how many matches on they come, and how many gems they give.</summary>
    public static readonly (string Name, int Matches, int Gems)[] All =
    [
        ("e_ftue_tiles", 2, 10), ("e_ftue_leagues", 4, 0), ("e_ftue_events", 13, 0),
    ];

    private readonly StartedGame _game = new();

    private static bool IsComplete(string name) => GameState.Player.IsUXScriptComplete(ET.Get(ET.IdOf(name))!);

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    /// <summary>Plays one tutorial until no kill is left to try.</summary>
    /// <returns>How many times the game was killed, and how many gems there were more in the end.</returns>
    public (int Kills, int Gems) Play(string name, int matches)
    {
        _game.StartAtHome(matches);
        _game.MakeNewsOnly(name);

        // A command has it saved.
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
                // Each time one step more.
            }

            if (IsComplete(name))
            {
                return (kills, Gems - gems);
            }

            _game.Kill();
            _game.StartToScreen();
            if (_game.Screen is not null)
            {
                // The player's first match is still open.
                _game.Leave();
            }

            _game.Run(1);
        }
    }
}
