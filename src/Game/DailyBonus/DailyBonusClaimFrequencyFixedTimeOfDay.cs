namespace Studio.Game;

/// <summary>
/// Allows one claim per day, from a fixed hour of the player's local time. After a change of time zone, the claim time moves to the new hour by only
/// a few hours a day, so travelling neither gives players a second claim nor costs them one.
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

    /// <summary>Returns when the bonus opens, the given number of days after an earlier opening.</summary>
    private DateTime Opening(DateTime begun, int days)
    {
        var due = begun.AddDays(days);
        var nearest = GameTime.ToUtc(GameTime.ToLocal(due.AddHours(12 - LocalHour)).Date.AddHours(LocalHour));
        var most = TimeSpan.FromHours(MostHoursMoved * days);
        return due + TimeSpan.FromTicks(Math.Clamp((nearest - due).Ticks, -most.Ticks, most.Ticks));
    }
}
