using Studio.Engine;

namespace Studio.Game;

/// <summary>An event that has ended: what it was, when that was, the player's place, and what that has won.</summary>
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

        // What ends at midnight was the day before.
        DateLabel.Text = GameTime.ToLocal(DateTime.UnixEpoch.AddSeconds(prize.EndedOn - 1)).ToString("m", LocaleUtils.Culture);
        PlaceLabel.Text = prize.Rank > 0 ? StringUtils.GetOrdinal(prize.Rank) : "";
        RewardLineItem.RenderAll(Rewards, prize.Grants);
    }
}
