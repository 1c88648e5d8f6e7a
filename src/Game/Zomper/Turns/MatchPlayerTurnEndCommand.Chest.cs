namespace Studio.Game;

public sealed partial class MatchPlayerTurnEndCommand
{
    /// <summary>
    /// Grants a chest's content. Dice upgrades are left out if all dice are fully upgraded. A chest that would then be empty contains gems instead.
    /// </summary>
    private static GrantResult Open(Player player, TurnProgressChestTuning chest, DateTime now)
    {
        bool canImprove = ServiceLocator.CollectionLevelManager.CanImproveAnyTile(player);
        var given = Give([.. chest.Grants.Where(grant => canImprove || grant.GrantSubjectId != KnownETs.ResourceTileUpgrade)]);
        return given.AllGrants.Count > 0 ? given : Give([Grant.OfResource(KnownETs.Gems, chest.ChestType == "wood" ? 1 : 2)]);

        GrantResult Give(List<Grant> grants) => ServiceLocator.Grants.ProcessGrants(grants, player, now, new GrantContext(GrantContextType.TurnProgressChest));
    }

    /// <summary>Adds a turn's points to the daily chest. A full chest is granted at once; the next one begins with the following turn.</summary>
    public static void HandleTurnProgressChest(Player player, DateTime commandTime, int score)
    {
        var tuning = player.GetEntityTemplateById(KnownETs.FeatureTurnsProgressChest)?.Components?.TurnProgressChest?.Tuning;
        if (tuning is null or { Count: 0 } || !Feature.IsUnlocked(KnownETs.FeatureTurnsProgressChest))
        {
            return;
        }

        int day = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.ToLocal(commandTime));
        var state = player.TurnProgressChestState ??= new() { CurrentDayIndex = day - 1 };
        if (!TurnProgressChestManager.IsOfDay(state, day))
        {
            state.CurrentProgress = 0;
            Fill(state, 0);
            state.CurrentDayIndex = day;
        }
        else if (state.CurrentProgress >= state.CurrentThreshold)
        {
            if (state.CurrentChestIndex + 1 >= tuning.Count)
            {
                return;
            }

            state.CurrentProgress -= state.CurrentThreshold;
            Fill(state, state.CurrentChestIndex + 1);
        }
        else if (state.CurrentChestIndex >= tuning.Count)
        {
            // The content has been updated and has fewer chests than at the beginning of the player's day.
            return;
        }

        state.CurrentProgress += score;
        if (state.CurrentProgress >= state.CurrentThreshold)
        {
            var given = Open(player, tuning[state.CurrentChestIndex], commandTime);
            state.CurrentRewards.Add(given.AllGrants);
            TurnProgressChestManager.MarkUnseen(player);
            player.CountDeed(tuning[state.CurrentChestIndex].ChestType switch
            {
                "gold" => AchievementScoreActionType.OpenScoreChestGold,
                "silver" => AchievementScoreActionType.OpenScoreChestSilver,
                _ => AchievementScoreActionType.OpenScoreChestWood,
            });
        }

        void Fill(TurnProgressChestState state, int chest)
        {
            state.CurrentChestIndex = chest;
            if (!TurnProgressChestManager.IsUnseen(player))
            {
                // If the player hasn't seen the last chest yet, the rewards of both chests are shown together.
                state.CurrentRewards.Clear();
            }

            state.CurrentThreshold = tuning[chest].Goal;
        }
    }
}
