namespace Studio.Game;

/// <summary>Turns the growth of experience resources into levels. Their rewards wait in the player's record until the player has seen them.</summary>
public sealed partial class LevelManager
{
    public const int PlayerLevelConfig = KnownETs.FeaturePlayerLevel;
    private const int kMaxGrantsBeforeFlatten = 3;
    private static readonly Logger _log = Logger.For<LevelManager>();
    private readonly Dictionary<int, EntityTemplate> _levelConfigs = [];
    private readonly Dictionary<int, List<int>> _xpResourceToConfigId = [];
    private bool _isInit;
    private bool _isChecking;

    /// <summary>Finds the level tracks that the player has, and the level-ups that stored experience already allows.</summary>
    public void Init(Player player, DateTime currTime)
    {
        if (_isInit)
        {
            return;
        }

        _isInit = true;
        _levelConfigs.Clear();
        _xpResourceToConfigId.Clear();
        CheckForLevelConfigs();
        CheckLevelUps(player, currTime);
    }

    /// <summary>Makes the next use find the tracks anew.</summary>
    public void TearDown() => _isInit = false;

    /// <summary>Adds the tracks whose feature has been unlocked since.</summary>
    public void CheckForLevelConfigs()
    {
        // A track can be unlocked by a level, and to ask for a level checks for tracks.
        if (_isChecking)
        {
            return;
        }

        _isChecking = true;
        try
        {
            var candidates = ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplatesByTag(EntityTag.LevelConfig, includeAbstract: true);
            foreach (var et in candidates.Where(et => !_levelConfigs.ContainsKey(et.EntityTemplateId)))
            {
                AddIfUnlocked(et);
            }
        }
        finally
        {
            _isChecking = false;
        }
    }

    /// <summary>Applies the level-ups that stored experience allows, for example since levels were added.</summary>
    public void CheckLevelUps(Player player, DateTime currTime)
    {
        // A level can unlock another track, which joins the tables meanwhile.
        foreach (int id in _xpResourceToConfigId.Values.SelectMany(ids => ids).ToList())
        {
            LevelUpIfPossible(player, id, currTime);
        }
    }

    public int GetLevelIndex(Player player, DateTime currTime, int levelConfigEtid)
    {
        Init(player, currTime);
        CheckForLevelConfigs();
        return StoredLevelIndex(player, levelConfigEtid);
    }

    /// <summary>The experience that the next level takes; 0 at the top and for a track that the player doesn't have.</summary>
    public int GetNextLevelTheshold(Player player, DateTime currTime, int levelConfigEtid)
    {
        int next = GetLevelIndex(player, currTime, levelConfigEtid) + 1;
        return _levelConfigs.TryGetValue(levelConfigEtid, out var et) && next < et.Components.LevelConfig.Levels.Count
            ? et.Components.LevelConfig.Levels[next].Threshold
            : 0;
    }

    /// <summary>No level is left to reach.</summary>
    public bool IsAtTop(Player player, DateTime currTime, int levelConfigEtid) =>
        GetLevelIndex(player, currTime, levelConfigEtid) > 0 && GetNextLevelTheshold(player, currTime, levelConfigEtid) == 0;

    /// <summary>Counts what a resource has grown by as experience, in every track that it feeds.</summary>
    public void OnResourceAdded(Player player, int resourceEtid, int amount, DateTime currTime)
    {
        Init(player, currTime);
        CheckForLevelConfigs();
        if (!_xpResourceToConfigId.TryGetValue(resourceEtid, out var ids))
        {
            return;
        }

        foreach (int id in ids.ToList())
        {
            if (!player.LevelState.TryGetValue(id, out var state))
            {
                player.LevelState[id] = state = new LevelState();
            }

            state.XpInLevel = int.CreateSaturating((long)state.XpInLevel + amount);
            LevelUpIfPossible(player, id, currTime);
        }
    }

    private void AddIfUnlocked(EntityTemplate et)
    {
        int id = et.EntityTemplateId;
        if (et.Components?.LevelConfig is not { } config)
        {
            _log.Error($"{id} had a level config tag but was not a level config");
        }
        else if (et.Components.Feature is not { } feature)
        {
            _log.Error($"{id} had a level config tag but was not a feature");
        }
        else if (ServiceLocator.Requirements.CheckUnlock(feature))
        {
            _levelConfigs[id] = et;
            if (!_xpResourceToConfigId.TryGetValue(config.XpCurrencyId, out var ids))
            {
                _xpResourceToConfigId[config.XpCurrencyId] = ids = [];
            }

            ids.Add(id);
        }
    }

    private static int StoredLevelIndex(Player player, int levelConfigEtid) =>
        player.LevelState.TryGetValue(levelConfigEtid, out var state) ? state.LevelIndex : 0;

    private void LevelUpIfPossible(Player player, int levelConfigId, DateTime currTime)
    {
        var config = _levelConfigs[levelConfigId].Components.LevelConfig;
        int level = StoredLevelIndex(player, levelConfigId);
        if (player.LevelState.ContainsKey(levelConfigId) && level < config.Levels.Count - 1)
        {
            DoLevelUp(player, levelConfigId, level, config, currTime);
        }
    }
}
