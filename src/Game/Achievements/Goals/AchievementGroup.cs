namespace Studio.Game;

/// <summary>Achievements of which the player has a few at a time, such as the goals of a day.</summary>
public sealed class AchievementGroup
{
    public required EntityTemplate achievementGroupEt { get; init; }

    /// <summary>All achievements from which the group picks.</summary>
    public List<EntityTemplate> achievementEts { get; } = [];

    public int Etid => achievementGroupEt.EntityTemplateId;

    public AchievementGroupComponent Component => achievementGroupEt.Components.AchievementGroup;

    /// <summary>Null while the player has never had an achievement of the group.</summary>
    public AchievementGroupState? State => GameState.Player.AchievementGroupStates.GetValueOrDefault(Etid);

    public bool IsOpen => ServiceLocator.Requirements.CheckRequirements(Component.Requirements, GameState.Player, GameTime.Now);

    /// <summary>What the player has now.</summary>
    public List<int> ActiveAchievementEtids => State is not { } state ? []
        : state.ActiveAchievementEtid == 0 ? [.. state.ActiveAchievementEtids]
        : [state.ActiveAchievementEtid, .. state.ActiveAchievementEtids];

    /// <summary>The same as templates, without those that content doesn't have any more.</summary>
    public List<EntityTemplate> ActiveAchievementEts =>
        [.. ActiveAchievementEtids.Select(ET.Get).OfType<EntityTemplate>().Where(template => template.Components?.Achievement is not null)];

    public EntityTemplate? ActiveAchievementEt => ActiveAchievementEts.FirstOrDefault();
}
