/*
 * Checks that a note appears at the table and at home while a player is offline, that it takes the
 * wallet's place at home, and that both changes are undone once the player is online again.
 */
namespace Studio.Game.Tests;

public sealed class ConnectionNoteTest : IDisposable
{
    private readonly TwoPlayers _players = new();

    private StartedGame Ana => _players.Ana;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void An_offline_player_sees_a_note_at_the_table_and_on_the_home_screen()
    {
        _players.Challenge();
        TwoPlayers.At(Ana, () =>
        {
            Assert.Null(Ana.Find("Note"));
            Ana.IsOnline = false;
            Ana.WaitUntil(() => Ana.Find("Note") is not null, 30, "The table says nothing");
            Ana.GoHome();
            Ana.WaitUntil(() => Ana.Find("Note") is not null, 30, "Home says nothing");
            // Reached through the home tab, because the wallet is inactive now and Find returns
            // active objects only.
            var wallet = Ana.Find<HomeTabContent>().RewardedAppWalletWidget.SceneObject;
            Assert.False(wallet.ActiveSelf, "The note lies on the wallet");
            Ana.IsOnline = true;
            Ana.WaitUntil(() => Ana.Find("Note") is null, 120, "It still waits");
            Assert.True(wallet.ActiveSelf);
        });
    }
}
