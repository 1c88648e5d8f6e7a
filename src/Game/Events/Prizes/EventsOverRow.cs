using Studio.Engine;

namespace Studio.Game;

/// <summary>An event that has ended, with its date, the player's place and the prize.</summary>
public sealed class EventsOverRow : Component
{
    public Picture Icon = null!;
    public TextLabel NameLabel = null!;
    public TextLabel DateLabel = null!;
    public TextLabel PlaceLabel = null!;
    public List<RewardLineItem> Rewards = [];

    public void Setup(PaidPrize prize)
    {
        Icon.SafeSetSprite(prize.EventIcon);
        NameLabel.Text = prize.EventName;

        // An event that ended at midnight belongs to the day before.
        DateLabel.Text = GameTime.ToLocal(DateTime.UnixEpoch.AddSeconds(prize.EndedOn - 1)).ToString("m", LocaleUtils.Culture);
        PlaceLabel.Text = prize.Rank > 0 ? StringUtils.GetOrdinal(prize.Rank) : "";
        RewardLineItem.RenderAll(Rewards, prize.Grants);
    }
}
