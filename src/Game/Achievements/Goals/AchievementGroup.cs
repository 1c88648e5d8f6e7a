namespace Studio.Game;

/// <summary>A group of achievements of which the player has a few at a time, such as the daily goals.</summary>
public sealed class AchievementGroup
{
    public required EntityTemplate achievementGroupEt { get; init; }

    /// <summary>All achievements that the group can choose from.</summary>
    public List<EntityTemplate> achievementEts { get; } = [];

    public int Etid => achievementGroupEt.EntityTemplateId;

    public AchievementGroupComponent Component => achievementGroupEt.Components.AchievementGroup;

    /// <summary>Null if the player has never had an achievement of this group.</summary>
    public AchievementGroupState? State => GameState.Player.AchievementGroupStates.GetValueOrDefault(Etid);

    public bool IsOpen => ServiceLocator.Requirements.CheckRequirements(Component.Requirements, GameState.Player, GameTime.Now);

    /// <summary>The player's current achievements of this group.</summary>
    public List<int> ActiveAchievementEtids => State is not { } state ? []
        : state.ActiveAchievementEtid == 0 ? [.. state.ActiveAchievementEtids]
        : [state.ActiveAchievementEtid, .. state.ActiveAchievementEtids];

    /// <summary>The templates of the current achievements, without those that are missing from the content.</summary>
    public List<EntityTemplate> ActiveAchievementEts =>
        [.. ActiveAchievementEtids.Select(ET.Get).OfType<EntityTemplate>().Where(template => template.Components?.Achievement is not null)];

    public EntityTemplate? ActiveAchievementEt => ActiveAchievementEts.FirstOrDefault();
}
