namespace Studio.Game;

/// <summary>Records the personal details that the player entered for partner offers, or that they declined.</summary>
public sealed partial class MegaRewardsRecordPersonalizationOptionsCommand : ISimpleCommand
{
    public static PlayerCommand Create(int age, string gender) => new() { MrPersonalization = new() { Age = age, Gender = gender } };

    public static PlayerCommand CreateSkip() => new() { MrPersonalization = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.MrPrompted = true;
        player.MrPlayerAge = Age;
        player.MrGender = Gender;
        return PlayerCommandResult.OK();
    }
}
