namespace Studio.Game;

/// <summary>Achievements of which the player has a few at a time, such as the goals of a day.</summary>
public sealed class AchievementGroup
{
    private readonly List<int> _activeEtids = new(8);
    private readonly List<EntityTemplate> _activeEts = new(8);

    public required EntityTemplate achievementGroupEt { get; init; }

    /// <summary>All that can be picked.</summary>
    public List<EntityTemplate> achievementEts { get; } = [];

    public int Etid => achievementGroupEt.EntityTemplateId;

    public AchievementGroupComponent Component => achievementGroupEt.Components.AchievementGroup;

    /// <summary>Null while the player has never had an achievement of the group.</summary>
    public AchievementGroupState? State => GameState.Player.AchievementGroupStates.GetValueOrDefault(Etid);

    public bool IsOpen => ServiceLocator.Requirements.CheckRequirements(Component.Requirements, GameState.Player, GameTime.Now);

    /// <summary>What the player has now. The list is filled anew by the next call.</summary>
    public List<int> ActiveAchievementEtids
    {
        get
        {
            _activeEtids.Clear();
            if (State is { } state)
            {
                if (state.ActiveAchievementEtid != 0)
                {
                    _activeEtids.Add(state.ActiveAchievementEtid);
                }

                _activeEtids.AddRange(state.ActiveAchievementEtids);
            }

            return _activeEtids;
        }
    }

    /// <summary>The same as templates, without those that content doesn't have any more.</summary>
    public List<EntityTemplate> ActiveAchievementEts
    {
        get
        {
            _activeEts.Clear();
            foreach (int etid in ActiveAchievementEtids)
            {
                if (ET.Get(etid) is { Components.Achievement: not null } template)
                {
                    _activeEts.Add(template);
                }
            }

            return _activeEts;
        }
    }

    public EntityTemplate? ActiveAchievementEt => ActiveAchievementEts.FirstOrDefault();
}
