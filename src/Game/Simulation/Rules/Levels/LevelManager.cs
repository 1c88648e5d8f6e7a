namespace Studio.Game;

/// <summary>Converts gained experience into levels. Their rewards are kept in the player record until the player has seen the level-up.</summary>
public sealed partial class LevelManager
{
    public const int PlayerLevelConfig = KnownETs.FeaturePlayerLevel;
    private const int kMaxGrantsBeforeFlatten = 3;
    private static readonly Logger _log = Logger.For<LevelManager>();
    private readonly Dictionary<int, EntityTemplate> _levelConfigs = [];
    private readonly Dictionary<int, List<int>> _xpResourceToConfigId = [];
    private bool _isInit;
    private bool _isChecking;

    /// <summary>Finds the player's level tracks, and applies level-ups for which there is already enough experience.</summary>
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

    /// <summary>Causes the level tracks to be loaded again on next use.</summary>
    public void TearDown() => _isInit = false;

    /// <summary>Adds level tracks whose feature was unlocked meanwhile.</summary>
    public void CheckForLevelConfigs()
    {
        // Prevents recursion: unlocking a track may depend on a level, and reading a level checks for new tracks.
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

    /// <summary>Applies level-ups for which there is already enough experience, for example after levels were added to the content.</summary>
    public void CheckLevelUps(Player player, DateTime currTime)
    {
        // Use a copy, because a level-up can unlock another track, which is then added to the dictionary.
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

    /// <summary>
    /// Returns the experience required for the next level. Returns 0 at the highest level, or if the player doesn't have this track.
    /// </summary>
    public int GetNextLevelTheshold(Player player, DateTime currTime, int levelConfigEtid)
    {
        int next = GetLevelIndex(player, currTime, levelConfigEtid) + 1;
        return _levelConfigs.TryGetValue(levelConfigEtid, out var et) && next < et.Components.LevelConfig.Levels.Count
            ? et.Components.LevelConfig.Levels[next].Threshold
            : 0;
    }

    /// <summary>Returns true if the player has reached the highest level.</summary>
    public bool IsAtTop(Player player, DateTime currTime, int levelConfigEtid) =>
        GetLevelIndex(player, currTime, levelConfigEtid) > 0 && GetNextLevelTheshold(player, currTime, levelConfigEtid) == 0;

    /// <summary>Adds an increase of a resource as experience to all level tracks that use it.</summary>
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
