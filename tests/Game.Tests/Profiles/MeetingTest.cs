/*
 * Plays two linked games, Ana's and Ben's, through one TwoPlayers fixture that is disposed after
 * each test. GameState and ServiceLocator are static, so code that reads them runs inside
 * TwoPlayers.At, which names the player it is meant for. Ben acts first in both tests, because
 * Ana's screens are checked against what he has already saved.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>What players see of their opponent at the table, and how they can report or block them.</summary>
public sealed class MeetingTest : IDisposable
{
    private readonly TwoPlayers _players = new();

    private StartedGame Ana => _players.Ana;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void A_player_sees_the_new_name_of_an_opponent_and_can_report_and_block_them()
    {
        // Read in Ben's game, because inside Ana's block GameState.Player is Ana.
        long ben = TwoPlayers.At(_players.Ben, () => GameState.Player.Id);
        _players.Challenge();
        TwoPlayers.At(_players.Ben, () =>
        {
            var change = _players.Ben.Do(async () =>
            {
                // The picture goes up first, as the new name is saved together with the avatar URL
                // that stands for an uploaded picture.
                await ServiceLocator.Social.UploadCustomProfilePicture(SpriteStore.Default.Find("icons/gem")!);
                await ServiceLocator.Social.UpdateScreenName("Benny", PlayerProfile.UploadedProfilePictureAvatarUrl);
            });
            // A failed task never meets this condition, so an upload error shows up as a wait that
            // doesn't succeed.
            _players.Ben.WaitUntil(() => change.IsCompletedSuccessfully);
        });

        TwoPlayers.At(Ana, () =>
        {
            Ana.Tap("OpponentFace");
            Ana.WaitUntil(() => Ana.Text("ScreenNameText") == "Benny");
            Assert.Equal("Benny", Ana.Table.MatchScoreboard.OpponentProfile.NameLabel!.Text);
            Assert.Equal(Loc.alize("player_profile_here"), Ana.Text("LastSeenLabel"));
            Ana.Tap("MoreButton");
            Ana.Tap("ReportButton");
            Ana.Tap("RedButton");
            Ana.WaitUntil(() => Ana.Top is PlayerDetailsDialog);
            Assert.Equal([ben], GameState.Player.ProfilePicturesReported);
            Ana.Run(1);
            Ana.Tap("MoreButton");
            // The same picture can't be reported twice, while blocking is still offered.
            Assert.Null(Ana.Find("ReportButton"));
            Ana.Tap("BlockButton");
            Ana.Tap("RedButton");
            Ana.WaitUntil(() => ServiceLocator.Social.Matches.Me!.IsBlocked(ben));
            Assert.Empty(_players.Errors);
        });

        // He is told why he can't start another match with her, because retrying wouldn't help.
        long ana = TwoPlayers.At(Ana, () => GameState.Player.Id);
        TwoPlayers.At(_players.Ben, () =>
        {
            _players.Ben.Do(async () =>
            {
                var profile = (await ServiceLocator.Social.Profiles.LoadPlayerProfiles([ana]))[ana];
                await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, "test");
            }).WrapErrors();
            _players.Ben.WaitUntil(() => _players.Ben.Top is AlertDialog, what: "Ben is told nothing");
            // Built from the profile of Ana in Ben's cache, so the expected text holds the name
            // that his game displays for her.
            string name = PlayerProfile.GetDisplayName(ServiceLocator.Social.Profiles.GetCachedProfile(ana));
            Assert.Equal(Loc.alize("match_refused_by_other", "name", name), ((AlertDialog)_players.Ben.Top!).BodyText.Text);
        });
    }

    [Fact]
    public void A_player_whose_name_is_taken_learns_why_a_number_is_added()
    {
        TwoPlayers.At(_players.Ben, () =>
        {
            var change = _players.Ben.Do(() => ServiceLocator.Social.UpdateScreenName("Felix", ""));
            _players.Ben.WaitUntil(() => change.IsCompletedSuccessfully);
        });
        TwoPlayers.At(Ana, () =>
        {
            var change = Ana.Do(() => ScreenNames.Save("Felix"));
            Ana.WaitUntil(() => Ana.Top is AlertDialog, what: "Ana wonders about the number");
            // The number is Ana's own player id, read in her game.
            Assert.Contains($"#{GameState.Player.Id}", ((AlertDialog)Ana.Top!).BodyText.Text, StringComparison.Ordinal);
            Ana.Run(1);
            Ana.PressBack();
            // The save is expected to finish once the back key has closed the alert, so this wait
            // comes last.
            Ana.WaitUntil(() => change.IsCompletedSuccessfully);
        });
    }
}
