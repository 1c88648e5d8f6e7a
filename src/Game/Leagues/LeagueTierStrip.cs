using Studio.Engine;

namespace Studio.Game;

/// <summary>The badge of the player's tier between those of the lower and higher tiers.</summary>
public sealed class LeagueTierStrip : Component
{
    private const float OtherAlpha = 0.75f;

    /// <summary>The badges around the player's tier, from the lowest to the highest.</summary>
    public List<Picture> Badges = [];

    private string? _shown;

    public void Show(string league)
    {
        if (_shown == league || ServiceLocator.Leagues.Service is not { Configuration: { } rules } service)
        {
            return;
        }

        _shown = league;
        int middle = Badges.Count / 2;
        for (int i = 0; i < Badges.Count; i++)
        {
            int tier = service.GetLeagueTierIndex(league) + i - middle;
            bool isThere = tier >= 0 && tier < rules.Tiers.Count;
            Badges[i].Alpha = !isThere ? 0 : i == middle ? 1 : OtherAlpha;
            if (isThere)
            {
                LeagueBadges.ShowBadge(Badges[i], rules.Tiers[tier].Id);
            }
        }
    }
}
