/*
 * Turns grants into changes of the player record and collects them in a GrantResult.
 * ProcessGrantList looks up a template and passes its grants to ProcessGrants, which sends them
 * through ProcessGrant one by one and flattens the result at the end. ProcessGrant checks the
 * requirements, then acts by grant type: it changes the player directly, rolls loot, or hands over
 * to another manager together with the result. Code that calls ProcessGrant directly has to call
 * Flatten itself before reading the combined lists.
 */
namespace Studio.Game;

/// <summary>Gives grants to the player, and returns what was actually given.</summary>
public sealed partial class GrantManager
{
    private static readonly Logger _log = Logger.For<GrantManager>();

    /// <summary>Gives the grants listed in a template. Returns null if the template has no grant list.</summary>
    public GrantResult? ProcessGrantList(int entityTemplateId, Player player, DateTime currTime, GrantContext grantContext)
    {
        if (player.GetEntityTemplateById(entityTemplateId) is not { } et)
        {
            _log.Error($"Couldn't find a grant list by id {entityTemplateId}");
            return null;
        }

        if (et.Components?.GrantList is not { } list)
        {
            _log.Error($"Entity template {entityTemplateId} wasn't a grant list");
            return null;
        }

        // The result can still be empty if no grant met its requirements. Null only means that the
        // template is missing or has no grant list.
        return ProcessGrants(list.Grants, player, currTime, grantContext);
    }

    /// <summary>
    /// Gives the grants in list order. Requirements are checked right before each grant, so an
    /// earlier grant can affect whether a later one passes.
    /// </summary>
    public GrantResult ProcessGrants(IList<Grant> grants, Player player, DateTime currTime, GrantContext grantContext)
    {
        // Iterate over a copy, because a grant can cause a level-up, which adds its rewards to the same list.
        var result = new GrantResult();
        foreach (var grant in grants.ToList())
        {
            ProcessGrant(grant, player, currTime, result, grantContext);
        }

        // Has to follow the loop, because it builds the combined lists from AllGrants. Two grants
        // of 5 and 7 of the same resource become one of 12, while AllGrants keeps both.
        result.Flatten();
        return result;
    }

    /// <summary>Gives a grant if its requirements are met, and adds what was given to the result, if any.</summary>
    public void ProcessGrant(Grant gr, Player player, DateTime currTime, GrantResult? res, GrantContext grantContext)
    {
        if (!ServiceLocator.Requirements.CheckRequirements(gr.Requirements, player, currTime))
        {
            return;
        }

        // Without a result from the caller, the grant is still given, but the record of it is
        // dropped on return.
        res ??= new GrantResult();
        // There is no default case: a type that isn't listed, or whose condition fails, gives
        // nothing and adds nothing to the result.
        switch (gr.GrantType)
        {
            case GrantType.ResourceGrant:
                player.GrantResource(gr.GrantSubjectId, gr.GrantAmount, currTime, grantContext);
                res.Add(gr);
                break;
            case GrantType.CounterGrant:
                player.IncrementCounter(gr.GrantSubject, gr.GrantAmount);
                res.Add(gr);
                break;
            case GrantType.LootTableGrant:
                // For loot, GrantAmount is the number of rolls, not a quantity: 3 rolls the table
                // up to three times.
                GrantLoot(gr.GrantAmount, () => player.Loot.Process(gr.GrantSubjectId), player, currTime, res, grantContext);
                break;
            case GrantType.LootGrant when gr.Loot is not null:
                GrantLoot(gr.GrantAmount, () => RollInline(player, gr.Loot), player, currTime, res, grantContext);
                break;
            case GrantType.RandomResourceGrant:
                GrantRandomResource(gr, player, currTime, res, grantContext);
                break;
            case GrantType.ExtendAdFreeGrant:
                player.ExtendAdFreeTime(gr.GrantAmount, currTime);
                res.Add(gr);
                break;
            case GrantType.ExpiringResourceGrant when Lasts(gr, "expiring resource"):
                player.GrantExpiringResource(gr.GrantSubjectId, gr.GrantAmount, currTime, gr.ExpiringSeconds, grantContext);
                res.Add(gr);
                break;
            case GrantType.DiscountedResourceGrant when Lasts(gr, "discount resource"):
                player.GrantResourceDiscount(gr.GrantSubjectId, gr.GrantAmount, currTime, gr.ExpiringSeconds, grantContext);
                res.Add(gr);
                break;
            case GrantType.TileSetCurrencyGrant:
                // Receives the result as an argument, because this case adds nothing to it here.
                ServiceLocator.CollectionLevelManager.ProcessTileSetCurrencyGrant(player, gr, currTime, null, res, grantContext);
                break;
            case GrantType.TileStyleGrant:
                GrantTileStyle(gr.GrantSubjectId, player);
                res.Add(gr);
                break;
            case GrantType.TilePartGrant:
                ServiceLocator.CollectionLevelManager.ProcessTilePartGrant(player, gr, currTime, null, res, grantContext);
                break;
            case GrantType.AlbumCardPackGrant:
                ServiceLocator.AlbumEventManager.ProcessAlbumPackGrant(player, gr, currTime, res, grantContext);
                break;
            case GrantType.MegaRewardGrant:
                // Only recorded. The player record isn't changed here, so the caller has to act on
                // the entry in the result.
                res.Add(gr);
                break;
            case GrantType.LeagueScoreGrant:
                // Sent to the league service in the background.
                if (ServiceLocator.Leagues.Credit(gr) is { } credited)
                {
                    // Records the grant returned by the league service instead of the requested
                    // one, and nothing if it returns null.
                    res.Add(credited);
                }

                break;
            case GrantType.LeagueBoosterGrant:
                // Applied without an ad and free of charge. It only appears in the result if the
                // booster was really activated.
                var booster = ActivateLeagueBoosterCommand.ApplyBooster(
                    player, didW2E: false, forceFree: true, currTime, gr.ExpiringSeconds, gr.GrantAmount);
                if (booster.Successful)
                {
                    res.Add(gr);
                }

                break;
        }
    }

    /// <summary>
    /// Used as a case condition, so it runs, and logs, only for grants of the matching type. A
    /// lifetime of 0 or less is rejected, 1 second is enough.
    /// </summary>
    private static bool Lasts(Grant gr, string what)
    {
        if (gr.ExpiringSeconds < 1)
        {
            _log.Error($"tried to grant {what} with non-positive expiration timer");
        }

        return gr.ExpiringSeconds >= 1;
    }

    /// <summary>
    /// Rolls a loot table several times. The resulting grants are processed like any others, including their requirements. Stops if the table returns
    /// no result.
    /// </summary>
    private static void GrantLoot(
        int count, Func<LootTableResult?> roll, Player player, DateTime currTime, GrantResult res, GrantContext grantContext)
    {
        // The count is tested before rolling, so no roll is wasted after the last one, and a count
        // of 0 doesn't roll at all.
        for (int i = 0; i < count && roll() is { } loot; i++)
        {
            loot.Execute(player, currTime, grantContext);
            // Execute has already handled the loot. These lines only record it, so don't pass
            // these grants to ProcessGrant again.
            res.AllGrants.AddRange(loot.ResourceGrants);
            res.AllGrants.AddRange(loot.OtherGrants);
        }
    }

    /// <summary>
    /// Rolls a table embedded in the grant instead of one found by id. It doesn't return null, so
    /// only the count ends the loop in GrantLoot.
    /// </summary>
    private static LootTableResult RollInline(Player player, LootTableComponent table)
    {
        var loot = player.Loot.Process(table);
        loot.Flatten();
        return loot;
    }

    private static void GrantRandomResource(Grant gr, Player player, DateTime currTime, GrantResult res, GrantContext grantContext)
    {
        // The bounds are sorted first, so a minimum of 10 and a maximum of 5 still roll from 5 to
        // 10, both included.
        int amount = player.Random.RollInclusive(
            LootTableManager.LootTableRNGState, Math.Min(gr.MinAmount, gr.MaxAmount), Math.Max(gr.MinAmount, gr.MaxAmount));
        player.GrantResource(gr.GrantSubjectId, amount, currTime, grantContext);
        // Records a plain resource grant with the rolled amount, because the original only holds
        // the range. This way, Flatten can add it to other grants of that resource.
        res.Add(Grant.OfResource(gr.GrantSubjectId, amount));
    }

    /// <summary>
    /// Creates the cosmetics state on first use. An id that is unknown or isn't a tile style
    /// unlocks nothing.
    /// </summary>
    private static void GrantTileStyle(int etid, Player player)
    {
        player.CosmeticsState ??= new CosmeticsState();
        if (player.GetEntityTemplateById(etid)?.Components?.TileStyle is not null)
        {
            player.CosmeticsState.UnlockTile(etid);
        }
    }
}
