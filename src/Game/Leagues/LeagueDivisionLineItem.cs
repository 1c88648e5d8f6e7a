using Studio.Engine;

namespace Studio.Game;

/// <summary>A row for a tier, in its colour, with the player's avatar in the tier's frame.</summary>
public sealed class LeagueDivisionLineItem : Component
{
    public Picture Badge = null!;
    public TextLabel NameLabel = null!;
    public Panel BackgroundImage = null!;
    public PlayerProfileWidget PlayerProfile = null!;
    public Picture Frame = null!;

    public void Show(LeagueTier tier)
    {
        LeagueBadges.ShowBadge(Badge, tier.Id);
        LeagueBadges.ShowFrame(Frame, tier.Id);
        NameLabel.Text = LeagueBadges.NameOf(tier.Id);
        PlayerProfile.SetupAsMe();
        if (HexColor.TryRead(tier.TintColor, out var color))
        {
            BackgroundImage.SafeSetColor(color);
        }
    }
}
