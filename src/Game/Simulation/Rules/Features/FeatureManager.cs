/*
 * Keeps a lookup of the feature templates found by Init, and answers unlock checks from it. Init
 * has to run first, because an id that isn't in the lookup is logged as unknown and counts as
 * locked.
 */
namespace Studio.Game;

/// <summary>Manages all features defined in the content, and checks whether they are unlocked.</summary>
public sealed class FeatureManager
{
    private static readonly Logger _log = Logger.For<FeatureManager>();

    private readonly Dictionary<int, EntityTemplate> _allFeatures = [];

    public void Init(Player player)
    {
        // Calling Init again rebuilds the lookup from the given player's templates instead of
        // adding to the old ones.
        _allFeatures.Clear();
        foreach (var template in player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: true))
        {
            if (template.Components?.Feature is null)
            {
                _log.Error($"{template.EntityTemplateId} had a feature tag but was not a feature");
                continue;
            }

            _allFeatures[template.EntityTemplateId] = template;
        }

        _log.Info($"Completed loading features, loaded {_allFeatures.Count} features");
    }

    /// <summary>Only checks the unlock requirements, not the visibility requirements.</summary>
    public bool IsFeatureUnlocked(int featureName)
    {
        if (_allFeatures.TryGetValue(featureName, out var template))
        {
            // A feature without requirements is checked with an empty list instead of null.
            return ServiceLocator.Requirements.CheckRequirements(template.Components.Feature.Requirements?.Unlock ?? [], GameState.Player, GameTime.Now);
        }

        _log.Error($"Unknown feature {featureName}");
        return false;
    }
}
