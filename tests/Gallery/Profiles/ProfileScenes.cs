/*
 * Opens the dialogs for finding, inviting, viewing and editing players, filled with invented
 * profiles. The private OverLobby signs in and sets an experiment before it opens a dialog, so
 * every scene starts from the same player. Player builds a profile through Describe and, if it has
 * no avatar name, also stores a picture for it. Search results are handed straight to the open
 * FindPlayerDialog, so no search has to run.
 */
using SkiaSharp;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Searching for players, viewing profiles, and changing one's own.</summary>
public static class ProfileScenes
{
    public static void FindNobodyYet() => OverLobby(() => FindPlayerDialog.Display());

    public static async Task FindTooShort()
    {
        FindNobodyYet();
        await Touch.Wait(0.6);
        await Touch.Type("Jo");
        await Touch.Play("SearchButton, 0.3");
    }

    public static async Task FindNobody()
    {
        FindNobodyYet();
        await Touch.Wait(0.6);
        // The dialog must have been created by now, since it is looked up on the canvas; hence the
        // wait above. An empty list stands for a search without matches.
        ServiceLocator.UI.DialogCanvas.GetComponentInChildren<FindPlayerDialog>()!.ShowResults([]);
    }

    /// <summary>
    /// The names cover what strains the layout: a number suffix, long names, right-to-left script,
    /// and a player with an uploaded picture. Relevancy falls from 0.9 to 0.3, in the order of the
    /// list.
    /// </summary>
    public static void Found() => OverLobby(() => Show(
        Player(1, "Ana", "fox", 0.9f),
        Player(2, "Ana#4471", "panda", 0.8f, isVip: true, streak: 12),
        Player(3, "Anastasia Wolkenstein", "woman-red-hair", 0.7f),
        Player(4711, "Ana Lopez", "unicorn", 0.5f),
        Player(5, "عمر الشريف الطويل من الإسكندرية", "koala", 0.4f),
        Player(6, "Wolfgang Amadeus Wolkenstein#12", "", 0.3f, streak: 3)));

    public static void Invite() => OverLobby(() =>
    {
        (GameState.Player.InviteLink, GameState.Player.InviteLinkExpires) = ("5f0c6a", Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(9)));
        // The link and its expiry in nine days are set before the dialog opens. InviteFailed opens
        // the same dialog without setting them.
        InviteFriendDialog.Display().WrapErrors();
    });

    public static void Invited() => OverLobby(() => InvitationDialog.Display(Player(2, "Ana#4471", "panda", 0)));

    public static void InviteFailed() => OverLobby(() =>
    {
        InviteFriendDialog.Display().WrapErrors();
    });

    public static void Details() => OverLobby(() => PlayerDetailsDialog.Display(Player(2, "Ana#4471", "panda", 0, isVip: true, streak: 12)));

    public static void DetailsOfLongName() => OverLobby(() => PlayerDetailsDialog.Display(Player(6, "Wolfgang Amadeus Wolkenstein#12", "", 0)));

    public static void Menu() => OverLobby(() => PlayerMenuDialog.Display(Player(2, "Ana#4471", "", 0)));

    public static void Edit() => OverLobby(() => EditPlayerProfileDialog.Display());

    public static async Task EditTooShort()
    {
        Edit();
        await Touch.Wait(0.6);
        // Writes the text directly into the field instead of typing it, then submits it to show
        // the reaction to a name of two letters.
        ServiceLocator.UI.DialogCanvas.GetComponentInChildren<EditPlayerProfileDialog>()!.InputText.Text = "Jo";
        await Touch.Play("SubmitButton, 0.3");
    }

    public static void EditName() => OverLobby(() => EditScreenNameDialog.Display());

    public static void CutPicture() => OverLobby(() => SetCustomProfilePictureDialog.Display(SpriteStore.Default.Find("avatars/lion")!));

    private static void OverLobby(Action open)
    {
        // Signing in comes first, because the next line needs the player's experiments.
        SampleGame.SignIn();
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.Subscriptions] = "1" });
        SampleGame.OverLobby(open);
    }

    private static void Show(params PlayerProfile[] profiles)
    {
        FindPlayerDialog.Display();
        ServiceLocator.UI.DialogCanvas.GetComponentInChildren<FindPlayerDialog>()!.ShowResults([.. profiles]);
    }

    /// <param name="face">The name of the avatar. Empty for an uploaded picture.</param>
    private static PlayerProfile Player(long id, string name, string face, float relevancy, bool isVip = false, int streak = 0)
    {
        var player = Describe(id, name, face, relevancy, isVip, streak);
        if (face.Length == 0)
        {
            // An uploaded picture would have to be loaded, so one is stored for this profile in
            // advance: a 176 by 176 part of the gem icon, drawn at 256 by 256 on orange.
            ServiceLocator.Social.Profiles.Images.Keep(player, SpriteStore.Default.Find("icons/gem")!.Cut(SKRectI.Create(40, 40, 176, 176), 256, 256, SKColors.Orange));
        }

        return player;
    }

    /// <summary>
    /// An empty face selects the address for uploaded pictures and a timestamp of 1; otherwise the
    /// address is the prefix for built-in avatars plus the name, with timestamp 0. The player was
    /// last seen 7200 seconds, or two hours, ago. In the raw string, only triple braces insert
    /// values, so the JSON's own braces and backslashes stay as written. MatchStats is itself JSON
    /// inside a string, and isVip is written in lower case because C# would print True, which JSON
    /// doesn't allow.
    /// </summary>
    private static PlayerProfile Describe(long id, string name, string face, float relevancy, bool isVip, int streak) => new()
    {
        PlayerId = id,
        ScreenName = name,
        AvatarUrl = face.Length > 0 ? PlayerProfile.CannedAvatar + face : PlayerProfile.UploadedProfilePictureAvatarUrl,
        ProfilePictureTimestamp = face.Length > 0 ? 0 : 1,
        Relevancy = relevancy,
        GuildId = isVip ? 7 : 0,
        GuildEmblem = "crown",
        LastSeenTime = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds() - 7200,
        ClientTrustedRawMeta = $$$"""
            {"XpLevel":12,"MatchStats":"{\"gamesPlayed\":1240,\"highestScore\":18450,\"currentWinStreak\":{{{streak}}},\"isVip\":{{{(isVip ? "true" : "false")}}}}"}
            """,
    };
}
