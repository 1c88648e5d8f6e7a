namespace Studio.Game.Tests;

/// <summary>A game with the content that ships, and a new player.</summary>
internal sealed class ShippedGame : IDisposable
{
    private static readonly DateTime _start = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    public ShippedGame()
    {
        App.Clock.SetUtcNow(_start);
        App.Random = new Random(7);
        ServiceLocator.Time = new TimeManager();
        Content.Open(Directory.GetFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).Single());
        ServiceLocator.GlobalEntityTemplateManager = Content;
        Player = GameState.Player = Player.Create(_start, 4711);
        Player.Init(Content, _start);
        Player.AssertAllResourceInitialValues();
    }

    public GameApp App { get; } = new();

    public EntityTemplateManager Content { get; } = new();

    public Player Player { get; }

    public int Gems => Have(KnownETs.Coins);

    public int Have(int etid) => Player.GetResourceValue(etid, GameTime.Now, includeExpiring: true);

    public void Give(IList<Grant> grants) =>
        ServiceLocator.Grants.ProcessGrants(grants, Player, GameTime.Now, new GrantContext(GrantContextType.MatchWin));

    public MatchTuningComponent MatchTuning(string mode) => Content
        .GetEntityTemplatesByTag(EntityTag.MatchTuning, includeAbstract: false)
        .Select(et => et.Components.MatchTuning)
        .Single(tuning => tuning.ModeFilter == mode && tuning.FormatFilter == "Default");

    public void Dispose() => App.Dispose();
}
