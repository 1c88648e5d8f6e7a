/*
 * Follows a personal invite link through the whole game: its creation and renewal, copying it from
 * the player search, opening it on a friend's game, and a response that arrives after the account
 * has changed. The tests move the stored expiry time instead of the clock to make a link old.
 * Links are requested in the background, so a test waits for HasShareableLink before it relies on
 * one.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public sealed class PersonalInviteLinkManagerTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static PersonalInviteLinkManager Manager => ServiceLocator.PersonalInviteLinkManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_invite_link_is_replaced_only_a_day_after_it_expires()
    {
        _game.Start();
        _game.WaitUntil(() => Manager.HasShareableLink, what: "There is no link");
        var player = GameState.Player;
        string link = player.InviteLink;
        // The shared text ends with the link and a c, which goes with SourceCopy. Clicking the
        // link must lead back to this player's id.
        Assert.EndsWith($"/{link}c", Manager.GetShareBody(PersonalInviteLinkManager.SourceCopy, html: false), StringComparison.Ordinal);
        Assert.Equal("AppAction=InvitedByPlayer&PlayerId=" + player.Id, _game.Finish(() => ServiceLocator.LinkManager.ClickLink(link))?.URL);

        // Twelve hours after expiry the link can't be shared any more, but it is not replaced yet.
        // At 36 hours the day has passed, and a new one is generated.
        player.InviteLinkExpires = Timestamp.FromDateTime(GameTime.Now.AddHours(-12));
        Assert.False(Manager.HasShareableLink);
        Assert.False(_game.Finish(() => Manager.GenerateInviteLinkIfRequired()));

        player.InviteLinkExpires = Timestamp.FromDateTime(GameTime.Now.AddHours(-36));
        Assert.True(_game.Finish(() => Manager.GenerateInviteLinkIfRequired()));
        _game.WaitUntil(() => Manager.HasShareableLink, what: "There is no new link");
        Assert.NotEqual(link, player.InviteLink);
    }

    [Fact]
    public void Copying_the_invite_link_from_the_player_search_renews_an_expired_link()
    {
        _game.StartFirstMatch();
        _game.GoHome();
        // This is the same age at which GenerateInviteLinkIfRequired declines above, yet copying
        // must still end with a link that can be shared.
        GameState.Player.InviteLinkExpires = Timestamp.FromDateTime(GameTime.Now.AddHours(-12));
        _game.Tap("FindPlayerButton");
        _game.Tap("InviteButton");
        _game.Tap("CopyButton");
        _game.WaitUntil(() => _game.Top is AlertDialog, 20, "Nobody says that the link is copied");
        Assert.EndsWith($"/{GameState.Player.InviteLink}c", _game.Engine.Host.Clipboard, StringComparison.Ordinal);
        Assert.True(Manager.HasShareableLink);
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is FindPlayerDialog, 20, "The invitation stays open");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Opening_an_invite_link_from_a_friend_leads_to_a_match_with_that_friend()
    {
        _game.StartFirstMatch();
        _game.GoHome();
        _game.WaitUntil(() => Manager.HasShareableLink, what: "There is no link");
        // Read before the second game exists, since the static state is used for the friend's game
        // from then on.
        var (id, link) = (GameState.Player.Id, GameState.Player.InviteLink);
        using var friend = new StartedGame(_game);
        // The link is opened before the friend's first match, so the invitation has to be
        // remembered until the home screen can show it.
        friend.Do(() => GameApp.Current.Services.Own<AppLinks>().Open($"zomper://open?AppAction=InvitedByPlayer&PlayerId={id}&Link={link}"));
        friend.StartFirstMatch();

        // While offline, the invitation isn't shown until a later visit to the home screen.
        friend.IsOnline = false;
        friend.GoHome();
        friend.Run(2);
        Assert.Null(friend.Top);
        friend.IsOnline = true;
        friend.WaitUntil(() => ServiceLocator.Social.Chat.IsConnected, what: "The line stays away");
        friend.Meet<InvitationDialog>();

        // The game restarts, as after a long pause, before the player has answered.
        var before = MainGame.Instance;
        friend.Do(before.Restart);
        friend.WaitUntil(() => MainGame.Instance != before);
        friend.WaitForLoad();
        friend.Meet<InvitationDialog>();
        friend.Tap("PlayButton");
        friend.WaitUntil(() => friend.Screen?.Visit?.Match.OpponentId == id, 20, "No match begins");
        // The deliberate restart and the time offline leave these two kinds of errors, so only
        // others count as failures.
        Assert.DoesNotContain(friend.Errors, error => error != "Restarting game" && !error.StartsWith("Failed to load http", StringComparison.Ordinal));
    }

    [Fact]
    public void A_late_invite_link_is_not_assigned_to_the_account_that_signed_in_meanwhile()
    {
        var answer = new TaskCompletionSource();
        _game.Hold("Links", answer.Task);
        _game.Start();
        // The hold ends once a request has been caught, so the first account's request is now
        // pending, and the next account can get its link while that one waits.
        _game.WaitUntil(() => !_game.IsHolding("Links"), what: "Nobody asks for a link");
        long first = GameState.Player.Id;
        _game.Do(() =>
        {
            ServiceLocator.UserAccountManager.DangerFlushLocalIdentity();
            MainGame.Instance.Restart();
        });
        // The player can be null during the restart, and the old id may still be there, so both
        // are ruled out before the link is read.
        _game.WaitUntil(() => GameState.LoadComplete && GameState.Player?.Id is { } id && id != first && Manager.HasShareableLink, what: "There is no link");
        string link = GameState.Player.InviteLink;
        answer.SetResult();
        // Gives the game time to process the late answer; without this the assertion could pass
        // before the answer has had any effect.
        _game.Run(1);
        Assert.Equal(link, GameState.Player.InviteLink);
    }
}
