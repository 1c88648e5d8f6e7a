namespace Studio.Game;

/// <summary>Submits a turn of the day's challenge. There is no game yet that would count it.</summary>
public sealed partial class SubmitTurnDailyChallengeCommand : ISimpleCommand
{
    public static PlayerCommand Create(int slotIndex, int score, int dayIndex, IEnumerable<int> dice) =>
        new() { SubmitTurnDailyChallenge = new() { SlotIndex = slotIndex, Points = score, DayIndex = dayIndex, Dice = { dice } } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK();
}
