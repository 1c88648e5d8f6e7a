namespace Studio.Game;

/// <summary>Takes an achievement back to the last goal that it has reached.</summary>
public sealed partial class ResetAchievementScoreCommand : IPlayerCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { ResetAchievementScore = new() { AchievementEtid = achievementEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.GetEntityTemplateById(AchievementEtid) is { Components.Achievement: not null } template)
        {
            var state = player.GetOrAddAchievementState(AchievementEtid);
            var progress = new AchievementProgress(player, template);
            state.Score = Enumerable.Range(0, progress.TierCount)
                .Select(tier => progress.GetGoalScore(progress.GetGoal(tier)))
                .LastOrDefault(goal => goal <= state.Score);
            AchievementScoreResetModelEvent.Raise(player, AchievementEtid);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
