/*
 * Sets up the game's global services and a new player from a seed, so that matches can be played
 * in code. The constructor fills static state that Play then relies on, so an instance must exist
 * before Play is called, and a second one replaces the player of the first.
 */
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>A game with the shipped content and a new player, who can play matches at once. Nothing is saved to disk.</summary>
internal sealed class PlayedGame : IDisposable
{
    private readonly GameApp _app = new();

    public PlayedGame(int seed)
    {
        _app.Random = new Random(seed);
        Studio.Game.Environment.Load("version=1.0.0");
        var content = new EntityTemplateManager();
        // Single throws unless the folder and its subfolders hold exactly one such file.
        content.Open(Directory.GetFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).Single());
        ServiceLocator.GlobalEntityTemplateManager = content;
        var cloud = new MemorySaveStateManager(new Dictionary<string, byte[]>(), "1.0.000", ServiceLocator.Time);
        GameState.Player = ServiceLocator.SimulationManager.Init(1, "1.0.000", cloud).Result.PlayerState!;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        GameState.RawInstrumentationConfiguration = "{}";
        GameState.Player.InitializeExperiments();
    }

    public static PlayedMatch Play(LocalMatchType type = LocalMatchType.Bot, string mode = "classic", int bot = 0)
    {
        var player = SensiblePlayer.StartMatch(type, mode, bot: bot).Result;
        // Asked before the match is played, so the answer belongs to the state at its start.
        bool botShouldWin = player.Handler.GameState.GetBotShouldWin(out _);
        var summary = player.PlayMatch().Result;
        return new(player.Handler.GameState, summary.outcome, botShouldWin);
    }

    public void Dispose() => _app.Dispose();
}
