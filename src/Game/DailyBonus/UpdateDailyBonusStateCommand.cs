namespace Studio.Game;

/// <summary>Deals the new hand of a daily bonus, or begins its ladder anew, when that is due.</summary>
public sealed partial class UpdateDailyBonusStateCommand : IPlayerCommand
{
    public static PlayerCommand Create(int dailyBonusEtid) => new() { UpdateDailyBonus = new() { DailyBonusEntityTemplateId = dailyBonusEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.DailyBonusManager.DoUpdate(DailyBonusEntityTemplateId, containingCommand.CommandTime);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
