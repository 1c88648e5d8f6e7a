namespace Studio.Game;

/// <summary>Checks that the rewards of win streaks are in ascending order, and that each has contents and a layout.</summary>
public sealed class WinStreakSteps : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let steps = template.Components.WinStreakLadder?.StreakRewards
        where steps is not null
        from position in Enumerable.Range(0, steps.Count)
        let step = steps[position]
        where step.TargetWinStreak <= (position > 0 ? steps[position - 1].TargetWinStreak : 0)
            || step.Rewards.Count == 0
            || !HasLayout(step.DisplayAsset?.Path ?? "")
        select Problem(content, template, "A streak reward needs a higher target_win_streak than the one before, rewards, and an existing layout in display_asset", "components", "win_streak_ladder", "streak_rewards", position);
}
