using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Brings an achievement nearer to its next goal.</summary>
public sealed partial class ScoreAchievementCommand : IPlayerCommand
{
    public static PlayerCommand Create(int entityTemplateId, int score) =>
        new() { ScoreAchievement = new() { EntityTemplateId = entityTemplateId, Score = score } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var state = player.GetOrAddAchievementState(EntityTemplateId);
        state.Score += Score;
        if (player.GetEntityTemplateById(EntityTemplateId)?.Components.Achievement?.EndOfDay is { } reset)
        {
            state.ResetAt = Timestamp.FromDateTime(GameTime.ToUtc(GameTime.NowToday.AddDays(reset.DayOffset + 1)));
        }

        AchievementScoredModelEvent.Raise(player, EntityTemplateId);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
