/*
 * Catches up on regeneration for the listed resources, granting one portion for each period that
 * has passed since the stored due time. RegeneratingResourceState holds the time of the next
 * portion per resource. SetResourceValue also writes it, when a tagged resource drops from its
 * full amount.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Grants the amounts of regenerating resources that are due.</summary>
public sealed partial class RegenerateResourcesCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RegenerateResourcesCommand>();

    public static PlayerCommand Create(IEnumerable<int> resources) => new() { RegenerateResources = new() { Resources = { resources } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (int id in Resources)
        {
            if (player.GetEntityTemplateById(id) is { Components.Resource.RegenerateResourceSeconds: >= 1 } et)
            {
                Regenerate(player, et, now);
            }
        }

        return PlayerCommandResult.OK();
    }

    private static void Regenerate(Player player, EntityTemplate et, DateTime now)
    {
        if (player.HasRegenerated(et, now))
        {
            return;
        }

        var resource = et.Components.Resource;
        var period = TimeSpan.FromSeconds(resource.RegenerateResourceSeconds);
        int amount = Math.Max(resource.RegenerateResourceAmount, 1);
        // Without a stored time there is nothing to catch up on, so this run starts the timer and
        // grants nothing.
        if (!player.RegeneratingResourceState.TryGetValue(et.EntityTemplateId, out var stored))
        {
            player.RegeneratingResourceState[et.EntityTemplateId] = Timestamp.FromDateTime(now + period);
            return;
        }

        var next = stored.ToDateTime();
        // With a period of 60 seconds, a stored time of 12:00:00 and now at 12:02:30, this grants
        // three portions and leaves 12:03:00 as the next time. Reaching the cap ends it sooner.
        while (next < now && !player.HasRegenerated(et, now))
        {
            player.GrantResource(et, amount, now, new GrantContext(GrantContextType.RegeneratingResource));
            _log.Error($"granted {amount} {player.EntityTemplateManager.GetEntityTemplateName(et)}");
            next += period;
        }

        player.RegeneratingResourceState[et.EntityTemplateId] = Timestamp.FromDateTime(next);
    }
}
