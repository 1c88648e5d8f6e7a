using Studio.Engine;

namespace Studio.Game;

/// <summary>A boss in the collection. Bosses that haven't been defeated are shown as silhouettes.</summary>
public sealed class DuelJourneyBossCell : RecyclingCell
{
    /// <summary>"unknown", "beaten" or "hard".</summary>
    public StateSwitch Look = null!;
    public Picture Figure = null!;
    public Picture Shadow = null!;
    public TextLabel NameLabel = null!;
    public Chip Count = null!;

    public void Setup(DuelJourneyBossRecord record)
    {
        bool isBeaten = record.Count > 0;
        Look.State = !isBeaten ? "unknown" : record.IsHard ? "hard" : "beaten";
        Figure.Sprite = Shadow.Sprite = UIUtils.FindPicture(record.Boss.ViewIcon);
        NameLabel.Text = isBeaten ? Loc.Named(record.Boss.Name) : Loc.alize("duel_journey_unknown");
        Count.Text = StringUtils.FormatNumber(record.Count);
    }
}
