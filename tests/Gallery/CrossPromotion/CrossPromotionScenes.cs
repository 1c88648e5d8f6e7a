/*
 * Opens the promotion dialog over the lobby with a made-up announcement. Show has Announcement
 * write a JSON list with a single entry, reads it back, and lets XPromo parse that entry, so the
 * scenes cover the parsing as well as the layout. Announcement also places a picture from the
 * game's assets in the folder for web images, so it has to run before the dialog is displayed.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The advert for another game. The real services don't have one yet.</summary>
public static class CrossPromotionScenes
{
    private const string Picture = "https://zomper.example/garden.webp";

    public static void Offer() => Show("10 gems are yours");

    public static void LongTexts() => Show("Gardens full of words and dice, for the whole family and all its friends, wherever you are and as long as you like, even offline");

    /// <summary>The dialog closes by itself if its picture can't be loaded.</summary>
    public static void NoPicture() => Show("", picture: "https://zomper.example/none.webp");

    /// <summary>Returns an announcement as the services would send it.</summary>
    public static string Announcement(string text, string picture = Picture)
    {
        string folder = Path.Combine(GameApp.Current.DataFolder, "Images", "Web");
        Directory.CreateDirectory(folder);
        // The file is named after the hash of the Picture constant, not of the parameter. The
        // other address in NoPicture therefore gets no file here. Overwriting allows repeated
        // calls.
        File.Copy(GameApp.Current.Assets.Find("seasons/summer-scene", ".webp")!, Path.Combine(folder, HashUtils.SHA256(Picture)), overwrite: true);
        return Json.Write(new List<object?>
        {
            new Dictionary<string, object?>
            {
                // JsonPayload is written to a string of its own, so the reader of the outer JSON
                // gets text that has to be parsed a second time.
                ["Id"] = 3L,
                ["ToAppId"] = 12L,
                ["StartTime"] = 1L,
                ["EndTime"] = 4000000000L,
                ["JsonPayload"] = Json.Write(new Dictionary<string, object?>
                {
                    ["Prefab"] = "UI/Dialogs/XPromoDialog",
                    ["ActionUrl"] = "https://zomper.example/garden",
                    ["SplashImage"] = picture,
                    ["TitleText"] = "Our new game",
                    ["HeaderText1"] = "Word Garden",
                    ["HeaderText2"] = text,
                    ["RewardPrefix"] = "Take",
                    ["RewardSuffix"] = "for a look",
                    ["ButtonText"] = "Show me",
                    ["CooldownSeconds"] = 86400L,
                    ["Rewards"] = new List<object?> { new Dictionary<string, object?> { ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = 10L } },
                }),
            },
        });
    }

    /// <summary>
    /// Takes the first element of the list, so Announcement must return at least one entry.
    /// </summary>
    private static void Show(string text, string picture = Picture) =>
        SampleGame.OverLobby(() => XPromoDialog.Display(XPromo.Parse((Dictionary<string, object?>)((List<object?>)Json.Read(Announcement(text, picture))!)[0]!)!).WrapErrors());
}
