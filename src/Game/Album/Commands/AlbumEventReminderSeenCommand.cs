namespace Studio.Game;

/// <summary>Notes that the player was reminded of an album in its last week, or after its end.</summary>
public sealed partial class AlbumEventReminderSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventReminderSeen = new() { AlbumEventEtid = albumEventEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (ServiceLocator.AlbumEventManager.Find(AlbumEventEtid) is { } album)
        {
            var state = ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player);
            var remaining = AlbumEventManager.GetEnd(album) - now;
            state.EndReminderSeen |= remaining <= TimeSpan.Zero;
            state.WeeklyReminderSeen |= remaining > TimeSpan.Zero && remaining <= TimeSpan.FromDays(7);
        }

        return PlayerCommandResult.OK();
    }
}
