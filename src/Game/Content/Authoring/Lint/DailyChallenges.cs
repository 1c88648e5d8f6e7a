namespace Studio.Game;

/// <summary>Checks that daily challenges have a reward for each day of the streak, including a golden chest, and texts for reminders.</summary>
public sealed class DailyChallenges : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let challenge = template.Components.DailyChallenge
        where challenge is not null
            && (challenge.LocalNotifNoStreak.Count == 0 || challenge.RewardCycle.Any(day => day.Grants.Count == 0) || challenge.RewardCycle.All(day => day.ChestType != "gold"))
        select Problem(content, template, "A daily challenge has a reward for each day, a golden chest among them, and texts that remind of it", "components", "daily_challenge");
}
