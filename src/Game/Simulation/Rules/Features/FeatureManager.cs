namespace Studio.Game;

/// <summary>Knows every feature that content can open, and tells whether one is open for the player.</summary>
public sealed class FeatureManager
{
    private static readonly Logger _log = Logger.For<FeatureManager>();

    private readonly Dictionary<int, EntityTemplate> _allFeatures = [];

    public void Init(Player player)
    {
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

    /// <summary>Looks at what unlocks the feature only, not at what makes it visible.</summary>
    public bool IsFeatureUnlocked(int featureName)
    {
        if (_allFeatures.TryGetValue(featureName, out var template))
        {
            return ServiceLocator.Requirements.CheckRequirements(template.Components.Feature.Requirements?.Unlock ?? [], GameState.Player, GameTime.Now);
        }

        _log.Error($"Unknown feature {featureName}");
        return false;
    }
}
