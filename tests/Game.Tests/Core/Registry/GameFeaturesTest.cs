using System.Reflection;

namespace Studio.Game.Tests;

/// <summary>What a feature forgets to join fails here, not in silence.</summary>
public sealed class GameFeaturesTest
{
    /// <summary>What a feature can say, and the list of those that are asked for it.</summary>
    private static readonly Dictionary<string, GameFeature[]> _places = new()
    {
        [nameof(GameFeature.Events)] = GameFeatures.Events,
        [nameof(GameFeature.Cards)] = GameFeatures.Cards,
        [nameof(GameFeature.IsCardUrgent)] = GameFeatures.Cards,
        [nameof(GameFeature.ScheduleLocalNotifications)] = GameFeatures.Reminders,
        [nameof(GameFeature.AtResolution)] = GameFeatures.MatchCounts,
        [nameof(GameFeature.Prizes)] = GameFeatures.Prizes,
    };

    /// <summary>They concern all features, not some in an order.</summary>
    private static readonly string[] _withoutOrder = [nameof(GameFeature.Gates)];

    [Fact]
    public void Each_feature_is_asked_wherever_it_has_something_to_say()
    {
        var forgotten = from type in typeof(GameFeature).Assembly.GetTypes()
                        where type.IsSubclassOf(typeof(GameFeature)) && !type.IsAbstract
                        from place in NamesOf(type).Except(_withoutOrder)
                        where !_places.TryGetValue(place, out var asked) || asked.Count(feature => feature.GetType() == type) != 1
                        select $"{type.Name} has {place}, but GameFeatures doesn't list it there";
        Assert.Empty(forgotten);
    }

    private static IEnumerable<string> NamesOf(Type type) => type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        .Where(member => member is PropertyInfo or MethodInfo { IsSpecialName: false }).Select(member => member.Name);
}
