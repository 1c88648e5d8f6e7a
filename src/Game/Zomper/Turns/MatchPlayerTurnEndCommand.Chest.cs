namespace Studio.Game;

public sealed partial class MatchPlayerTurnEndCommand
{
    /// <summary>What improves dice is left out once none can be improved. A chest that would be empty holds gems instead.</summary>
    private static GrantResult Open(Player player, TurnProgressChestTuning chest, DateTime now)
    {
        bool canImprove = ServiceLocator.CollectionLevelManager.CanImproveAnyTile(player);
        var given = Give([.. chest.Grants.Where(grant => canImprove || grant.GrantSubjectId != KnownETs.ResourceTileUpgrade)]);
        return given.AllGrants.Count > 0 ? given : Give([Grant.OfResource(KnownETs.Gems, chest.ChestType == "wood" ? 1 : 2)]);

        GrantResult Give(List<Grant> grants) => ServiceLocator.Grants.ProcessGrants(grants, player, now, new GrantContext(GrantContextType.TurnProgressChest));
    }

    /// <summary>Fills the chest of the day with a turn's points. A full one is paid at once, and the next follows a turn later.</summary>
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
            // Content has fewer chests than the player's day began with.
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
                // Else the player finds what was in both.
                state.CurrentRewards.Clear();
            }

            state.CurrentThreshold = tuning[chest].Goal;
        }
    }
}
