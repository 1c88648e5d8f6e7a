/*
 * Starts a game on a test device with the compiled content, for tests that need real tuning
 * values. The constructor's order matters: the device is created first, then the random seed is
 * set and the content opened and registered in ServiceLocator, and only then is the device
 * initialised and the player's experiments set up. Tests then read the player, give grants and
 * move the clock through the members below.
 */
namespace Studio.Game.Tests;

/// <summary>A game with the shipped content and a new player.</summary>
internal sealed class ShippedGame : IDisposable
{
    private readonly TestDevice _device;

    /// <param name="folder">The data folder of an earlier game, whose player continues.</param>
    /// <param name="seed">The seed for everything random.</param>
    public ShippedGame(string? folder = null, int seed = 7)
    {
        _device = new(folder: folder, time: PlayerGame.Start);
        App.Random = new Random(seed);
        // Single throws if there is no archive or more than one, so a test never runs on an
        // arbitrary choice between two builds.
        Content.Open(Directory.GetFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).Single());
        ServiceLocator.GlobalEntityTemplateManager = Content;
        _device.Init();
        GameState.RawInstrumentationConfiguration = "{}";
        Player.InitializeExperiments();
    }

    public GameApp App => _device.App;

    public EntityTemplateManager Content { get; } = new();

    public Player Player => _device.Player;

    public LogLines Log => _device.Log;

    public int Gems => Have(KnownETs.Gems);

    public int Have(int etid) => Player.GetResourceValue(etid, GameTime.Now, includeExpiring: true);

    /// <summary>
    /// Grants go through the game's own processing as if won in a match, so their consequences,
    /// such as a higher level, happen too.
    /// </summary>
    public void Give(IList<Grant> grants) =>
        ServiceLocator.Grants.ProcessGrants(grants, Player, GameTime.Now, new GrantContext(GrantContextType.MatchWin));

    /// <summary>
    /// Throws unless exactly one template has this mode together with the "Default" format.
    /// </summary>
    public MatchTuningComponent MatchTuning(string mode) => Content
        .GetEntityTemplatesByTag(EntityTag.MatchTuning, includeAbstract: false)
        .Select(et => et.Components.MatchTuning)
        .Single(tuning => tuning.ModeFilter == mode && tuning.FormatFilter == "Default");

    public void Wait(TimeSpan time)
    {
        // A negative time sets the clock back. The time service is updated right afterwards, so
        // that it takes up the new time before the test goes on.
        App.Advance(time.TotalSeconds);
        ServiceLocator.Time.Update();
    }

    public void Dispose() => _device.Dispose();
}
