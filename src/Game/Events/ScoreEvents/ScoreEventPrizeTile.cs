using Studio.Engine;

namespace Studio.Game;

/// <summary>The prize for one or more places of an event.</summary>
public sealed class ScoreEventPrizeTile : Component
{
    public TextLabel RankLabel = null!;
    public Picture Chest = null!;
    public TextLabel GemLabel = null!;

    public void Setup(BaseEventReward reward) => Setup(reward.MinRank, reward.MaxRank, reward.ChestType, reward.Grants);

    /// <summary>Shows the prize for a range of places, from 1.</summary>
    public void Setup(int first, int last, string chest, IEnumerable<Grant> prize)
    {
        string end = StringUtils.GetOrdinal(last);
        RankLabel.Text = first == last ? end : $"{StringUtils.GetOrdinal(first)} – {end}";
        Chest.SafeSetSprite("icons/chest-" + chest);
        GemLabel.Text = StringUtils.FormatNumber(prize.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount));
    }
}
