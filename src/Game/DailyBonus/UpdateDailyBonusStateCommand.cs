namespace Studio.Game;

/// <summary>Deals new cards or resets the ladder of a daily bonus, if that is due.</summary>
public sealed partial class UpdateDailyBonusStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(int dailyBonusEtid) => new() { UpdateDailyBonus = new() { DailyBonusEntityTemplateId = dailyBonusEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.DailyBonusManager.DoUpdate(DailyBonusEntityTemplateId, now);
        return PlayerCommandResult.OK();
    }
}
