namespace Studio.Game;

/// <summary>Checks that daily challenges have a reward for each day of the streak, including a golden chest, and texts for reminders.</summary>
public sealed class DailyChallenges : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let challenge = template.Components.DailyChallenge
        where challenge is not null
            && (challenge.LocalNotifNoStreak.Count == 0 || challenge.RewardCycle.Any(day => day.Grants.Count == 0) || challenge.RewardCycle.All(day => day.ChestType != "gold"))
        select Problem(content, template, "A daily challenge needs grants for each day, at least one day with a gold chest, and texts in local_notif_no_streak", "components", "daily_challenge");
}
