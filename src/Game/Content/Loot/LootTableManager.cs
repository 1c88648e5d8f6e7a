namespace Studio.Game;

/// <summary>Rolls loot tables for one player. The rolls are still to come: every table is refused.</summary>
public sealed class LootTableManager
{
    public const string LootTableRNGState = "LootTables";
    private static readonly Logger _log = Logger.For<LootTableManager>();

    public void Init(Player player)
    {
    }

    public LootTableResult? Process(int entityTemplateId, List<Grant>? exclude = null)
    {
        _log.Error("Invalid loot table provided");
        return null;
    }

    public LootTableResult Process(LootTableComponent ltc, List<Grant>? exclude = null) => new();
}
