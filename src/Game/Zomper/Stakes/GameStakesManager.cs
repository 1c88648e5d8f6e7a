namespace Studio.Game;

/// <summary>The tables at which matches are played for gems: takes what each costs, and pays when it ends.</summary>
public sealed class GameStakesManager
{
    private static readonly Logger _log = Logger.For<GameStakesManager>();

    private readonly Dictionary<int, EntityTemplate> _tablesByStakes = [];
    private readonly List<EntityTemplate> _allTables = [];
    private Player _player = null!;
    private bool _isSyncing;
    private bool _hasNews;

    public IReadOnlyList<EntityTemplate> AllTables => _allTables;

    private static MatchManager Service => ServiceLocator.Social.Matches;

    public static string GetTableName(EntityTemplate table) => Loc.alize(ET.GetName(table.EntityTemplateId) + "_tableName");

    public void Init(Player player)
    {
        _player = player;
        foreach (int etid in player.Tuning.AvailableTableStakes)
        {
            if (player.GetEntityTemplateById(etid) is not { Components.TableStakes: { } stakes } table)
            {
                _log.Error($"Global tuning listed something that wasn't a table stakes {etid}");
                continue;
            }

            _allTables.Add(table);
            _tablesByStakes[stakes.BuyIn] = table;
        }

        Service.OnMatchUpdated += _ => SynchronizeAllMatches().WrapErrors();
        Service.OnMatchDataRefreshed += () => SynchronizeAllMatches().WrapErrors();
        SynchronizeAllMatches().WrapErrors();
    }

    public EntityTemplate? GetTableByStakesLevel(int stakesLevel) => _tablesByStakes.GetValueOrDefault(stakesLevel);

    /// <summary>Brings the player's records in step with the service: new tables, deposits that did not arrive, ends.</summary>
    /// <returns>False while that goes on already; news that come meanwhile are taken in by it, too.</returns>
    public async Task<bool> SynchronizeAllMatches()
    {
        _hasNews = true;
        if (_isSyncing)
        {
            return false;
        }

        _isSyncing = true;
        try
        {
            // Each answer is news again: a deposit that was refused waits for the next time.
            var answered = new HashSet<string>();
            while (_hasNews)
            {
                _hasNews = false;
                foreach (var match in Service.AllMatches.Values.Where(match => match.IsStakesMatch).ToList())
                {
                    await Synchronize(match, answered);
                }
            }
        }
        finally
        {
            _isSyncing = false;
        }

        return true;
    }

    private async Task Synchronize(Match match, HashSet<string> answered)
    {
        var record = _player.HighStakes?.GetMatchState(match.UniqueId);
        if (record is null)
        {
            await InitializeHighStakesMatch(match);
        }
        else if (match.Status == Match.MatchStatus_Complete)
        {
            await ConcludeHighStakesMatch(match);
        }
        else if (record.HasDeposited && !match.HasCurrentPlayerDepositedStakes && !answered.Contains(match.UniqueId)
            && await Service.DepositStakes(match.UniqueId, record.StakesAmount) is { ErrorCode: not ServiceErrorCodes.RequestTimedOutErrorCode })
        {
            answered.Add(match.UniqueId);
        }
    }

    public async Task<bool> InitializeHighStakesMatch(Match match)
    {
        if (_player.HighStakes?.GetMatchState(match.UniqueId) is not null || FindTable(match) is not { } table)
        {
            return false;
        }

        return (await InitializeHighStakesMatchCommand.Create(match.UniqueId, table.EntityTemplateId, match.StakesAmount).Enqueue()).Successful;
    }

    public async Task<bool> ConcludeHighStakesMatch(Match match)
    {
        if (_player.HighStakes?.GetMatchState(match.UniqueId) is not { DidConclude: false } record || FindTable(match) is not { } table)
        {
            return false;
        }

        var conclusion = StakesConclusion.Of(match, table.Components.TableStakes, record);
        return (await ConcludeStakesMatchCommand.Create(match.UniqueId, table.EntityTemplateId, conclusion).Enqueue()).Successful;
    }

    public async Task<DepositStakesResult> DoBuyIn(Match match, int buyInLevel) =>
        GetTableByStakesLevel(buyInLevel) is { } table ? await DoBuyIn(match, table) : default;

    /// <summary>Takes the gems, then tells the service. What the service does not hear now it hears with the next news of the match.</summary>
    public async Task<DepositStakesResult> DoBuyIn(Match match, EntityTemplate table)
    {
        int price = table.Components.TableStakes.BuyIn;
        if (_player.HighStakes?.GetMatchState(match.UniqueId)?.HasDeposited != true && _player.GetGems(GameTime.Now) < price)
        {
            _log.Info("Failed to buy player in, they had less than the required stakes amount");
            return default;
        }

        await DepositTableStakesCommand.Create(match.UniqueId, table.EntityTemplateId).Enqueue();
        var reply = await Service.DepositStakes(match.UniqueId, price);
        return new(reply.Successful, reply.NewMatch);
    }

    /// <summary>Pays for a match that the player has agreed to, unless that was done before.</summary>
    public async Task<DepositStakesResult> AutoDepositIfNecessary(Match match) =>
        match.IsStakesMatch && _player.HighStakes?.GetMatchState(match.UniqueId) is { HasDeposited: false }
            ? await DoBuyIn(match, match.StakesAmount)
            : new(Successful: true);

    /// <summary>Lets the player sit down at a table for gems: whoever has not chosen it is asked first, and pays then.</summary>
    /// <returns>False for who doesn't want to, or has too few gems.</returns>
    public async Task<bool> SitDown(Match match)
    {
        if (!match.IsStakesMatch || match.Status == Match.MatchStatus_Complete)
        {
            return true;
        }

        await InitializeHighStakesMatch(match);
        if (IsStakesDepositConsentRequired(match) && !await Agree(match))
        {
            return false;
        }

        // Who has paid sits down: the service hears of it as soon as it can.
        return (await AutoDepositIfNecessary(match)).Successful || _player.HighStakes?.GetMatchState(match.UniqueId) is { HasDeposited: true };
    }

    private async Task<bool> Agree(Match match)
    {
        if (FindTable(match) is not { } table)
        {
            return false;
        }

        string gems = StringUtils.FormatNumber(match.StakesAmount);
        string prize = StringUtils.FormatNumber(table.Components.TableStakes.RewardAmount);
        return await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            GetTableName(table),
            Loc.alize("stakes_agree_body", "name", match.OpponentDisplayName, "gems", gems, "prize", prize),
            Loc.alize("stakes_agree_confirm", "gems", gems)) && await ShopDialog.RequireGems(match.StakesAmount, "stakes");
    }

    /// <summary>Whoever has chosen the table has paid. Everybody else must agree first, wherever the match is said to come from.</summary>
    public bool IsStakesDepositConsentRequired(Match match) =>
        match.IsStakesMatch && _player.HighStakes?.GetMatchState(match.UniqueId) is { HasDeposited: false };

    private EntityTemplate? FindTable(Match match)
    {
        var table = GetTableByStakesLevel(match.StakesAmount);
        if (table is null)
        {
            _log.Warn($"There is no table for {match.StakesAmount} gems");
        }

        return table;
    }
}
