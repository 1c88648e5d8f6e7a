namespace Studio.Game;

/// <summary>
/// A claim opens each day at an hour of the player's own clock. Who travels keeps the rhythm, which moves to the new hour by a few hours
/// a day: another time zone brings no second claim, and takes none away.
/// </summary>
public sealed partial class DailyBonusClaimFrequencyFixedTimeOfDay : IDailyBonusClaimPolicy
{
    private const int MostHoursMoved = 4;

    public DateTime TodaysClaimDate(EntityTemplate template, Player player, DateTime currentTime) => Around(template, player, currentTime).Last;

    public DateTime NextClaimDate(EntityTemplate template, Player player, DateTime currentTime) => Around(template, player, currentTime).Next;

    public int SecondsBetweenClaims(Player player) => 24 * 60 * 60;

    private (DateTime Last, DateTime Next) Around(EntityTemplate template, Player player, DateTime now)
    {
        var begun = DailyBonusManager.FindState(player, template)?.StateGenerationDate?.ToDateTime() is { } known && known <= now ? known : GameTime.LastLocalHour(now, LocalHour);
        int days = (int)(now - begun).TotalDays + 1;
        while (days > 0 && Opening(begun, days) > now)
        {
            days--;
        }

        return (Opening(begun, days), Opening(begun, days + 1));
    }

    /// <summary>When the bonus opens, some days after an earlier opening.</summary>
    private DateTime Opening(DateTime begun, int days)
    {
        var due = begun.AddDays(days);
        var nearest = GameTime.ToUtc(GameTime.ToLocal(due.AddHours(12 - LocalHour)).Date.AddHours(LocalHour));
        var most = TimeSpan.FromHours(MostHoursMoved * days);
        return due + TimeSpan.FromTicks(Math.Clamp((nearest - due).Ticks, -most.Ticks, most.Ticks));
    }
}
