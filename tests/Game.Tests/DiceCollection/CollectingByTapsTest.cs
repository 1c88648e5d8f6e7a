namespace Studio.Game.Tests;

/// <summary>A player taps the way from a banked turn to new dice.</summary>
public sealed class CollectingByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Banking_points_fills_a_chest_whose_new_die_can_be_equipped_for_the_next_roll()
    {
        BankIntoAFullChest();
        // A tap opens the chest, and the die can be equipped right there.
        _game.Tap("ChestOverlay");
        _game.Tap("EquipButtonContainer");
        var player = GameState.Player;
        int worn = player.CosmeticsState.EquippedTileEtid;
        Assert.Contains(worn, player.CosmeticsState.TileStates.Keys);
        Assert.Equal(worn, Assert.Single(player.TurnProgressChestState.CurrentRewards).GrantSubjectId);

        Assert.Equal(1, player.GetCounterValue("chest_opened_wood"));

        // The player must still be in the match.
        _game.Tap("CollectButton");
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy);
        Assert.Null(_game.Top);
        _game.Tap("RollFirstButton");
        _game.WaitUntil(() => !_game.Table.IsBusy && Tray.Count() == 6);
        Assert.All(Tray, die => Assert.Equal($"{ET.Get(worn)!.Components.TileStyle.TilePrefab.Path}-1-6", die.Dice3D.Faces[5].Name));

        // Each completed die raises the collection level. The first level has a reward, so the tab on the home screen has a badge.
        _game.GoHome();
        Assert.True(LobbyScreenView.Current!.CosmeticsTabButton!.BadgeContainer!.ActiveSelf);
        _game.Tap("CosmeticsTabButton");
        _game.Tap("LevelsButton");
        int gems = Gems;
        _game.WaitUntil(() => _game.Top is CollectionLevelDialog);
        _game.Tap("ClaimContainer", times: 2);
        _game.WaitUntil(() => Gems > gems);
        _game.Run(3);
        Assert.Equal(gems + 5, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_chest_is_granted_only_once_if_the_game_is_killed_while_it_opens()
    {
        string id = BankIntoAFullChest();
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog);
        var parts = Parts();
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();

        // The chest is shown again, because the player hasn't seen all of it, but nothing is granted twice.
        _game.Meet<ChestOverlayDialog>();
        _game.TakeRewards(() => _game.Top is null);
        _game.OpenMatch(id);
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy);

        Assert.Equal(parts, Parts());
        Assert.Single(GameState.Player.CosmeticsState.TileStates);
        Assert.Empty(_game.Errors);

        static string Parts() => GameState.Player.CosmeticsState.TilePartsByTileEtid.ToString();
    }

    [Fact]
    public void A_full_chest_counts_for_achievements_even_if_the_player_leaves_before_it_opens()
    {
        BankIntoAFullChest(games: 5, chest: 2, goal: 8000);
        _game.WaitUntil(() => GameState.Player.TurnProgressChestState.CurrentRewards.Count > 0, 10, "The chest is not paid");
        _game.Leave();
        int silver = Find("e_achievement_silver_chests");
        _game.WaitUntil(() => GameState.Player.AchievementStates.GetValueOrDefault(silver)?.Score == 1, 10, "The chest does not count");
        Assert.Empty(_game.Errors);
    }

    /// <summary>Banks the last points for a chest, which contains the last missing part of a die.</summary>
    /// <returns>The id of the match.</returns>
    private string BankIntoAFullChest(int games = 1, int chest = 0, int goal = 2000)
    {
        _game.StartToScreen();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitForTable();
        var (id, _) = _game.StartTurn(turn =>
        {
            var player = GameState.Player;
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            player.PlayerStats = new() { GamesPlayed = games };
            // The player has one part of each sweet die, so the next part completes a die, whichever it belongs to.
            player.CosmeticsState = new();
            foreach (int tile in ET.Get(Find("e_tile_set_sweet"))!.Components.TileSet.TileStyleEtids)
            {
                player.CosmeticsState.TilePartsByTileEtid[tile] = 1;
            }

            player.TurnProgressChestState = new()
            {
                CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
                CurrentChestIndex = chest,
                CurrentProgress = goal - 50,
                CurrentThreshold = goal,
            };
            turn.Dice.Add([1, 2, 3, 3, 4, 6]);
        });
        _game.Leave();
        _game.GoHome();
        _game.OpenMatch(id);

        _game.Tap(Tray.First(die => die.DiceValue == 1).SceneObject);
        _game.Tap("SubmitButton");
        return id;
    }

    private IEnumerable<GameDice> Tray => _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>());

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    private static int Find(string name) => GameState.Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;
}
