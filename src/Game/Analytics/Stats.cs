/*
 * Passes actions with their properties to the analytics manager. The overload with pairs first
 * builds a dictionary, and CountOnce uses a flag on the player to remember what has been counted.
 */
namespace Studio.Game;

/// <summary>Counts the player's actions.</summary>
public static partial class Stats
{
    private static readonly Logger _log = Logger.For(typeof(Stats));

    public static void Count(StatsAction counter, Dictionary<StatsProp, object?>? properties) =>
        ServiceLocator.Analytics.Count(counter, properties);

    public static void Count(StatsAction counter, params ReadOnlySpan<(StatsProp Key, object? Value)> properties)
    {
        var map = new Dictionary<StatsProp, object?>();
        foreach (var (key, value) in properties)
        {
            // If a key is passed twice, the last value wins and the duplicate is logged as an
            // error.
            AddOrOverwriteProperty(map, key, value);
        }

        Count(counter, map);
    }

    /// <summary>Counts an action only once per player.</summary>
    public static void CountOnce(StatsAction counter, params ReadOnlySpan<(StatsProp Key, object? Value)> properties)
    {
        // An unset flag reads as -1, so the action is counted. Without a player the comparison
        // with null is false, and nothing is counted or remembered.
        if (GameState.Player?.GetFlag(counter.ToString(), -1) < 1)
        {
            // Queues the flag without waiting for the command to finish.
            SetFlagCommand.Create(counter.ToString(), 1).Enqueue().WrapErrors();
            Count(counter, properties);
        }
    }

    /// <summary>Adds or replaces a property. Returns false only if there is no dictionary.</summary>
    public static bool AddOrOverwriteProperty(Dictionary<StatsProp, object?>? properties, StatsProp key, object? value)
    {
        if (properties is null)
        {
            _log.Error("Passed a null properties dict to AddOrOverwrite, failing to add");
            return false;
        }

        if (!properties.TryAdd(key, value))
        {
            _log.Error($"Property: {key} already exists in dict with value: {properties[key]} - overwriting with new value {value}");
            properties[key] = value;
        }

        return true;
    }
}
