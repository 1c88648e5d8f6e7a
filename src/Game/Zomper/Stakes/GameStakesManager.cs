namespace Studio.Game;

/// <summary>Matches that are played for gems: charges the stakes of each table, and pays out the winnings.</summary>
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

    /// <summary>
    /// Synchronises the player's record of matches for gems with the service: adds new matches, resends deposits that didn't arrive, and concludes
    /// finished matches.
    /// </summary>
    /// <returns>False if a synchronisation is already running, which then includes the latest changes.</returns>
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
            // Each reply triggers another pass. So that a rejected deposit isn't sent again at once, it waits until the next synchronisation.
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

    /// <summary>
    /// Charges the gems, then reports the deposit to the service. If that fails, it is reported again with the next update of the match.
    /// </summary>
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

    /// <summary>Pays the stakes of a match that the player has agreed to, unless they are already paid.</summary>
    public async Task<DepositStakesResult> AutoDepositIfNecessary(Match match) =>
        match.IsStakesMatch && _player.HighStakes?.GetMatchState(match.UniqueId) is { HasDeposited: false }
            ? await DoBuyIn(match, match.StakesAmount)
            : new(Successful: true);

    /// <summary>Lets the player join a match for gems. A player who hasn't chosen the table is asked first, and then pays.</summary>
    /// <returns>False if the player declines or doesn't have enough gems.</returns>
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

        // A player who has paid can play. The deposit is reported to the service as soon as possible.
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

    /// <summary>
    /// True if the player must agree to the stakes first. Players who chose the table themselves have already paid. Everyone else must agree,
    /// whatever the match's source says.
    /// </summary>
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
