namespace Studio.Game;

public sealed partial class MatchPlayerTurnEndCommand
{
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

        state.CurrentProgress += score;
        if (state.CurrentProgress >= state.CurrentThreshold)
        {
            var grants = tuning[state.CurrentChestIndex].Grants;
            var given = ServiceLocator.Grants.ProcessGrants(grants, player, commandTime, new GrantContext(GrantContextType.TurnProgressChest));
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
            state.CurrentRewards.Clear();
            state.CurrentThreshold = tuning[chest].Goal;
        }
    }
}
