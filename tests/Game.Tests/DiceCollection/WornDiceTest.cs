/*
 * Runs the games of two players, Ben and Ana, who share a match. Code that uses the static
 * GameState and ServiceLocator goes through At, which names the player whose game is meant. Ben
 * equips a tile first, and then Ana's game has to find out about it.
 */
using static Studio.Game.Tests.TwoPlayers;

namespace Studio.Game.Tests;

/// <summary>Other players can see the dice that a player has equipped.</summary>
public sealed class WornDiceTest : IDisposable
{
    private readonly TwoPlayers _players = new();

    public void Dispose() => _players.Dispose();

    [Fact]
    public void Opponents_see_equipped_dice_after_reopening_the_match_and_some_bots_have_special_dice()
    {
        string id = _players.Challenge();
        int tile = At(_players.Ben, () =>
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 1 };
            int tile = GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_tile_candy")!.EntityTemplateId;
            (GameState.Player.CosmeticsState ??= new()).UnlockTile(tile);
            var equipped = _players.Ben.Do(() => ServiceLocator.CollectionLevelManager.Equip(tile));
            _players.Ben.Run(1);
            Assert.True(equipped.IsCompletedSuccessfully);
            return tile;
        });
        long ben = At(_players.Ben, () => GameState.Player.Id);
        At(_players.Ana, () =>
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 1 };
            // Ana's game must not know Ben's dice yet. Otherwise the check after reopening the
            // match would prove nothing.
            Assert.False(CollectionLevelManager.TryGetTileStyle(ben, out _, out _));
            _players.Ana.Leave();
            _players.Ana.OpenMatch(id);
            // A tile that has just been unlocked has level 1. The style may arrive some time after
            // the match opens, so it is polled.
            _players.Ana.WaitUntil(() => CollectionLevelManager.TryGetTileStyle(ben, out int worn, out int level) && (worn, level) == (tile, 1), 20);

            // Some bots have special dice, too.
            var bots = ServiceLocator.Social.Bots.BotPlayerIds;
            // At least one bot has special dice, and at least one has none.
            Assert.InRange(bots.Count(bot => CollectionLevelManager.TryGetTileStyle(bot, out _, out _)), 1, bots.Count - 1);
        });
        Assert.Empty(_players.Errors);
    }
}
