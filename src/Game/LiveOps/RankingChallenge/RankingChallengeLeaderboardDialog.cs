using Studio.Engine;

namespace Studio.Game;

/// <summary>How a day or a week of the ranking challenge has ended: who has won it, which place the player has come to, and what that brings.</summary>
public sealed class RankingChallengeLeaderboardDialog : BaseDialog<RankingChallengeLeaderboardDialogParams>
{
    public List<DailyPodiumPlace> Podium = [];
    public TextLabel DayLabel = null!;
    public TextLabel PlaceLabel = null!;
    public EventLeaderboardCell MyRow = null!;
    public Picture Chest = null!;

    /// <summary>"prize" or "none".</summary>
    public StateSwitch Outcome = null!;

    /// <summary>Ends when the player has seen it.</summary>
    public static async Task Display(RankingResult ended)
    {
        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(ended.Standings.Take(3).Select(member => member.PlayerId));
        await new RankingChallengeLeaderboardDialogParams { Ended = ended }.Open();
    }

    protected override void Show()
    {
        var ended = Parameters.Ended;
        var me = ended.Me!;
        HeaderText.Text = Loc.alize(ended.Day.IsWeek ? "ranking_challenge_week_over" : "ranking_challenge_day_over");
        DayLabel.Text = ended.Day.IsWeek ? Loc.alize("ranking_challenge_name") : RankingChallengeManager.NameDay(ended.Event.StartsOn, "dddd");
        PlaceLabel.Text = Loc.alize("event_reward_claim", "rank", StringUtils.GetOrdinal(me.Rank + 1));
        DailyPodiumPlace.Show(Podium, ended.Standings, place => RankingChallengeManager.GetRewardTier(place, ended.Event)?.Rewards);
        MyRow.Setup(new(me, null, ended.Prize));
        Outcome.State = ended.Prize is null ? "none" : "prize";
        if (ended.Prize is { } prize)
        {
            Chest.SafeSetSprite("icons/chest-" + prize.ChestType);
            ServiceLocator.Sound.PlayClip("LevelComplete");
        }
    }
}
