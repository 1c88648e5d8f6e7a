/*
 * Walks a loot table from rolls to outcomes to grants and adds what it finds to a result that the
 * caller owns. Process follows the roll types and counts, while ProcessEveryOutcome visits the
 * outcomes of the top table once for Fill. A nested table gets its own Run, which shares the
 * result and links back through outer, so that cycles can be detected. Draws advance the player's
 * LootTableRNGState stream, so changing the order or number of draws changes later loot.
 */
namespace Studio.Game;

public sealed partial class LootTableManager
{
    /// <summary>Runs a loot table and its nested tables, and collects everything in one result.</summary>
    private sealed class Run(
        LootTableManager manager, LootTableResult result, List<Grant>? exclude, LootTableRollType? rollType = null, Run? outer = null)
    {
        /// <summary>
        /// The table in progress. IsInside compares it along the chain of outer runs, so it must be
        /// set before any grant is processed.
        /// </summary>
        private LootTableComponent? _table;

        public void Process(LootTableComponent table, int count)
        {
            if (!IsOpen(table))
            {
                return;
            }

            _table = table;
            for (int i = 0; i < count; i++)
            {
                // Where is lazy, so the requirements of a roll are checked when the loop reaches
                // it, and again in each of the count passes.
                foreach (var roll in table.Rolls.Where(IsOpen))
                {
                    for (int j = 0; j < roll.RollCount; j++)
                    {
                        PerformRoll(roll);
                    }
                }
            }
        }

        /// <summary>Processes each available outcome once, regardless of roll types and counts.</summary>
        public void ProcessEveryOutcome(LootTableComponent table)
        {
            _table = table;
            foreach (var roll in table.Rolls.Where(IsOpen))
            {
                PerformAllRoll(roll);
            }
        }

        private void PerformRoll(LootTableRoll roll)
        {
            // Fill mode wins over the override, which wins over the roll's own type. Nested runs
            // share the result and thus its fill mode, but don't inherit the override.
            switch (result.IsFillMode ? LootTableRollType.All : rollType ?? roll.RollType)
            {
                case LootTableRollType.All:
                    PerformAllRoll(roll);
                    break;
                case LootTableRollType.Uniform:
                    PerformOneRoll(roll, static _ => 1);
                    break;
                case LootTableRollType.Weighted:
                    PerformOneRoll(roll, static outcome => outcome.EffectiveWeight);
                    break;
            }
        }

        private void PerformAllRoll(LootTableRoll roll)
        {
            foreach (var outcome in roll.Outcomes.Where(IsEligible))
            {
                ProcessGrants(outcome);
            }
        }

        /// <summary>Draws a number even if there is nothing to choose from, because all later random numbers of the player depend on it.</summary>
        private void PerformOneRoll(LootTableRoll roll, Func<LootTableOutcome, int> weigh)
        {
            // The list is fixed before the draw, so that the sum and the loop below see the same
            // outcomes.
            var eligible = roll.Outcomes.Where(IsEligible).ToList();
            int left = manager._player.Random.RollExclusive(LootTableRNGState, 0, eligible.Sum(weigh));
            // Subtracts weights until the drawn number becomes negative. With weights 2, 3 and 5,
            // a draw of 4 becomes 2 and then -1, which selects the second outcome. An outcome of
            // weight 0 can't turn the number negative, so it isn't selected.
            foreach (var outcome in eligible)
            {
                left -= weigh(outcome);
                if (left < 0)
                {
                    ProcessGrants(outcome);
                    return;
                }
            }
        }

        private bool IsEligible(LootTableOutcome outcome) => IsOpen(outcome) && !ExclusionListIntersects(exclude, outcome.Grants);

        /// <summary>
        /// Both the grant and its amount must match, so excluding 100 of a resource still allows
        /// 200 of it. One match rules out the whole outcome.
        /// </summary>
        private static bool ExclusionListIntersects(List<Grant>? exclude, IList<Grant> contents) =>
            exclude?.Exists(e => contents.Any(grant => grant.IsSameAs(e) && grant.GrantAmount == e.GrantAmount)) == true;

        private void ProcessGrants(LootTableOutcome outcome)
        {
            foreach (var grant in outcome.Grants)
            {
                ProcessGrant(grant);
            }
        }

        private void ProcessGrant(Grant grant)
        {
            // Checked after the outcome was chosen: a grant with unmet requirements is dropped
            // without drawing another outcome.
            if (!ServiceLocator.Requirements.CheckRequirements(grant.Requirements, GameState.Player, GameState.Player.CommandTime))
            {
                return;
            }

            switch (grant.GrantType)
            {
                case GrantType.ResourceGrant:
                    result.ResourceGrants.Add(grant);
                    break;
                case GrantType.CounterGrant or GrantType.ExpiringResourceGrant or GrantType.DiscountedResourceGrant
                    or GrantType.MegaRewardGrant or GrantType.LeagueScoreGrant:
                    result.OtherGrants.Add(grant);
                    break;
                case GrantType.RandomResourceGrant:
                    // The amount is rolled now, so the result holds a plain resource grant with a
                    // fixed amount.
                    result.ResourceGrants.Add(Grant.OfResource(grant.GrantSubjectId, RollAmount(grant)));
                    break;
                case GrantType.TileSetCurrencyGrant:
                    ServiceLocator.CollectionLevelManager.ProcessTileSetCurrencyGrant(
                        manager._player, grant, GameTime.Now, result, null, new GrantContext(GrantContextType.TileSetGrant));
                    break;
                case GrantType.TilePartGrant:
                    ServiceLocator.CollectionLevelManager.ProcessTilePartGrant(
                        manager._player, grant, GameTime.Now, result, null, new GrantContext(GrantContextType.TilePartGrant));
                    break;
                case GrantType.AlbumCardPackGrant:
                    // The pack is opened into a separate result, so that its contents all go to
                    // OtherGrants, whatever their type. Fill reads only ResourceGrants and thus
                    // ignores them.
                    var opened = new GrantResult();
                    ServiceLocator.AlbumEventManager.ProcessAlbumPackGrant(
                        manager._player, grant, GameTime.Now, opened, new GrantContext(GrantContextType.AlbumCardPack));
                    result.OtherGrants.AddRange(opened.AllGrants);
                    break;
                case GrantType.LootTableGrant:
                    ProcessNested(grant);
                    break;
            }
        }

        private void ProcessNested(Grant grant)
        {
            if (FindTable(GameState.Player.GetEntityTemplateById(grant.GrantSubjectId)) is not { } table)
            {
                return;
            }

            // Prevents endless recursion. If A contains B and B contains A, the inner A is found
            // through outer and skipped. The same table may still occur twice side by side, as
            // only enclosing runs are compared.
            if (IsInside(table))
            {
                _log.Error($"Loot table {grant.GrantSubjectId} contains itself");
                return;
            }

            // The grant's amount is the number of runs, so 3 processes the nested table three
            // times. Exclusions aren't passed on and apply only to the outer table's outcomes.
            new Run(manager, result, null, outer: this).Process(table, grant.GrantAmount);
        }

        private bool IsInside(LootTableComponent table) => ReferenceEquals(_table, table) || outer?.IsInside(table) == true;

        private int RollAmount(Grant grant)
        {
            // Minimum 5 and maximum 10 can give any amount from 5 to 10. Equal bounds take the
            // path below, which returns GrantAmount without advancing the random stream.
            if (grant.MaxAmount > grant.MinAmount)
            {
                return manager._player.Random.RollInclusive(LootTableRNGState, grant.MinAmount, grant.MaxAmount);
            }

            _log.Error($"Grant had misconfigured min/max amounts - defaulting to grant amount - min={grant.MinAmount} max={grant.MaxAmount}");
            return grant.GrantAmount;
        }
    }
}
