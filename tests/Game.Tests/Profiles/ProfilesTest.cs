/*
 * Runs two whole games, where Ana's is built on Ben's so that she can find him. Ben sets his
 * picture and name through the settings, then Ana searches for him, challenges him and loads the
 * picture. EnterHome makes a game the current one, so static reads of GameState and ServiceLocator
 * refer to the player who entered last.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A player sets a name and a picture. Another player finds them and sees both.</summary>
public sealed class ProfilesTest : IDisposable
{
    private readonly StartedGame _ben = new();
    private readonly StartedGame _ana;

    /// <summary>
    /// Ben's game must exist before it is passed on, and field initializers run before this body.
    /// Dispose goes the other way round, Ana first.
    /// </summary>
    public ProfilesTest() => _ana = new(_ben);

    public void Dispose()
    {
        _ana.Dispose();
        _ben.Dispose();
    }

    [Fact]
    public void A_player_can_be_found_by_name_and_challenged_and_has_the_uploaded_picture()
    {
        EnterHome(_ben);
        var game = _ben;
        game.Tap("SettingsButton");
        game.Tap("EditProfileButton");
        string file = Path.Combine(game.ServicesFolder, "holiday.png");
        File.WriteAllBytes(file, SpriteStore.Default.Find("avatars/lion")!.ToPng());
        game.Host.FilePicker = (_, _) => file;
        game.Tap("SetCustomState");
        game.Tap("SaveButton");
        game.WaitUntil(() => ServiceLocator.Social.Profiles.Me!.ProfilePictureTimestamp > 0, what: "The picture is not uploaded");
        // Empties the field, so that the text typed next is the whole name.
        game.Game.Do(() => ServiceLocator.UI.DialogCanvas.GetComponentInChildren<EditPlayerProfileDialog>()!.InputText.Text = "");
        game.Type("InputText", "Benedikt the Great");
        game.Tap("SubmitButton");
        game.WaitUntil(() => ServiceLocator.Social.Profiles.Me!.ScreenName == "Benedikt the Great", what: "The name is not saved");
        game.Tap("CloseButton");
        // Must be read before EnterHome switches to Ana, after which GameState.Player is her.
        long ben = GameState.Player.Id;

        EnterHome(_ana);
        _ana.Tap("FindPlayerButton");
        // Lower case and only the first word: the search has to match part of a name regardless of
        // case.
        _ana.Type("SearchInput", "benedikt");
        _ana.Tap("SearchButton");
        _ana.WaitUntil(
            () => ServiceLocator.UI.DialogCanvas.GetComponentsInChildren<PlayerSearchResultsRow>().Any(row => row.OnlineState!.ActiveInHierarchy), what: "Nobody sees that Ben is there");

        // Tapping the button and its row at the same time only sends one challenge.
        _ana.TapTogether("StartButtonGO", "OpponentNameLabel");
        _ana.WaitForTable();
        Assert.Equal(ben, ServiceLocator.Matches.AllMatches.Values.Single().OpponentId);
        var profile = ServiceLocator.Social.Profiles.GetCachedProfile(ben)!;
        Assert.True(profile is { ScreenName: "Benedikt the Great", IsUsingUploadedProfilePicture: true, CanUseUploadedProfilePicture: true });
        var picture = _ana.Finish(() => ServiceLocator.Social.Profiles.Images.Load(profile));
        Assert.Equal((256, 256), (picture?.Width, picture?.Height));

        // A player who has reported a picture no longer sees it.
        Assert.True(_ana.Finish(() => ServiceLocator.Social.ReportProfilePicture(ben)));
        // The same object allowed the picture above, so reporting has to update the cached profile
        // itself and not only a new copy.
        Assert.False(profile.CanUseUploadedProfilePicture);
        Assert.Empty(_ana.Errors.Concat(_ben.Errors));
    }

    private static void EnterHome(StartedGame game)
    {
        game.Game.MakeCurrent();
        game.StartToScreen();
        game.Tap("GuestButton");
        game.Tap("SubmitButton");
        game.WaitForTable();
        game.Leave();
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
    }
}
