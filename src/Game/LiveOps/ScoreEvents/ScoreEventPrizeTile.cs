/*
 * Fills one tile from a reward: the places it covers, the picture of its chest and its coins.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>What some places of a score event win.</summary>
public sealed class ScoreEventPrizeTile : Component
{
    public TextLabel RankLabel = null!;
    public Picture Chest = null!;
    public TextLabel GemLabel = null!;

    public void Setup(BaseEventReward reward)
    {
        string last = StringUtils.GetOrdinal(reward.MaxRank);
        // Equal bounds give one ordinal; ranks 4 to 10 give both, joined by a dash.
        RankLabel.Text = reward.MinRank == reward.MaxRank ? last : $"{StringUtils.GetOrdinal(reward.MinRank)} – {last}";
        Chest.SafeSetSprite("icons/chest-" + reward.ChestType);
        // Grants of other kinds are left out; without coins the sum is 0.
        GemLabel.Text = StringUtils.FormatNumber(reward.Grants.Where(grant => grant.GrantSubjectId == KnownETs.Coins).Sum(grant => grant.GrantAmount));
    }
}
