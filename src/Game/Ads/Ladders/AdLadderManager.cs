namespace Studio.Game;

/// <summary>Manages the video ladders. Each video unlocks a better reward, and the ladder resets after a while.</summary>
public sealed class AdLadderManager
{
    private static readonly Logger _log = Logger.For<AdLadderManager>();
    private readonly Dictionary<int, EntityTemplate> _allAdLadders = [];

    /// <summary>Finds all ladders in the content.</summary>
    public void Init(Player player)
    {
        _allAdLadders.Clear();
        foreach (var template in player.GetEntityTemplatesByTag(EntityTag.AdLadder, true))
        {
            if (template.Components?.AdLadder is null)
            {
                _log.Error(template.EntityTemplateId + " had a AdLadder tag but was not an ad ladder");
            }
            else if (template.Components.Feature is null)
            {
                _log.Error(template.EntityTemplateId + " had a AdLadder tag but was not a feature");
            }
            else
            {
                _allAdLadders[template.EntityTemplateId] = template;
            }
        }
    }

    /// <summary>Schedules a notification for when a started ladder resets.</summary>
    public void ScheduleLocalNotifs(Player player)
    {
        foreach (var (etid, template) in SpawnRewardedVideo.IsPossible ? _allAdLadders : [])
        {
            var ladder = template.Components.AdLadder;
            if (ladder.PeriodResetNotif is { } text && Feature.IsUnlocked(etid) && player.GetAdLadderState(etid) is { } state && ladder.IsRunning(state, GameTime.Now))
            {
                ServiceLocator.LocalNotifs.ScheduleLocalNotification(ladder.EndOf(state), Loc.alize(text));
            }
        }
    }

    /// <summary>Returns true if the next step requires no video.</summary>
    public bool IsFreeRewardAvailable(Player player, int etid) =>
        _allAdLadders.TryGetValue(etid, out var template)
        && Feature.IsUnlocked(etid)
        && template.Components.AdLadder is var ladder
        && ladder.Tiers.ElementAtOrDefault(ladder.GetNextTier(player.GetAdLadderState(etid), GameTime.Now))?.IsFree == true;
}
