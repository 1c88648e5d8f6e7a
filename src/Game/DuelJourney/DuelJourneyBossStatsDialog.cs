/*
 * Lists the bosses with their defeat counts and a total above them. Display picks the counts
 * through FindCounts, and Show turns them into records, one cell each. The player's own counts are
 * passed on as the same object, which is how Show recognizes the player's own collection.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows how often a player has defeated each boss. Bosses in hard mode have separate cells.</summary>
public sealed class DuelJourneyBossStatsDialog : BaseDialog<DuelJourneyBossStatsDialogParams>
{
    private const string Hard = "_hard";

    public RecyclingList Bosses = null!;
    public DuelJourneyBossCell CellTemplate = null!;
    public TextLabel TotalLabel = null!;

    public static Task Display(PlayerProfile? profile) => new DuelJourneyBossStatsDialogParams { Counts = FindCounts(profile) }.Open();

    protected override void Show()
    {
        // Compares references, so the badge is cleared only when the player views their own
        // counts.
        if (Parameters.Counts == GameState.Player.DuelJourneyBossCounts)
        {
            SetFlagCommand.Create(DuelJourneyManager.BossBadgeFlag, 0).Enqueue().WrapErrors();
        }

        var all = AllBosses;
        List<DuelJourneyBossRecord> records = [];
        foreach (var boss in all)
        {
            int count = Parameters.Counts.GetValueOrDefault(boss.Id);
            records.Add(new(boss, count, IsHard: false));
            // A hard cell needs defeats in both modes, and it also raises the total. Three bosses,
            // one of them beaten in both modes, give 4 records, 2 of them defeated.
            if (count > 0 && Parameters.Counts.GetValueOrDefault(boss.Id + Hard) is > 0 and var hard)
            {
                records.Add(new(boss, hard, IsHard: true));
            }
        }

        TotalLabel.Text = Loc.alize(
            "duel_journey_collection_total", "count", StringUtils.FormatNumber(records.Count(record => record.Count > 0)), "bosses", StringUtils.FormatNumber(records.Count));
        Bosses.Show(records, CellTemplate, (cell, record) => cell.Setup(record));
    }

    private static IReadOnlyList<DuelJourneyLocalComponent.Types.Character> AllBosses => ET.Get(KnownETs.DuelJourneyLocalTuning)!.Components.DuelJourneyLocal.BossCharacters;

    /// <summary>
    /// Returns the player's own counts. For bots, returns random counts for bosses that the player has met. The counts of other players are unknown.
    /// </summary>
    private static IReadOnlyDictionary<string, int> FindCounts(PlayerProfile? profile)
    {
        var mine = GameState.Player.DuelJourneyBossCounts;
        if (profile is null || profile.PlayerId == GameState.Player.Id)
        {
            return mine;
        }

        if (!profile.IsBot)
        {
            return new Dictionary<string, int>();
        }

        int seed = (int)profile.PlayerId;
        // Math.Abs throws for int.MinValue, so that seed is passed as it is. Seeding by player id
        // repeats a bot's counts, from 0 to 2, as long as the same bosses have been met.
        var random = new Random(seed == int.MinValue ? seed : Math.Abs(seed));
        return AllBosses.Where(boss => mine.ContainsKey(boss.Id)).ToDictionary(boss => boss.Id, _ => random.Next(0, 3));
    }
}
