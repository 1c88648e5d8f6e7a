/*
 * Shows the feature bar over a lobby full of matches, with one sample button for each tuple given
 * to Bar.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class FeatureBarScenes
{
    /// <summary>Three features, one of them with news, and the features that open next.</summary>
    public static Task FewFeatures() => Bar(("map", "World", 3), ("trophy", "Leaders", 0), ("calendar", "Gifts", 0));

    /// <summary>The largest possible number of features.</summary>
    public static Task ManyFeatures()
    {
        // The number of sample buttons is the same as in FewFeatures, so what differs in the bar
        // comes from the 17 games played.
        GameState.Player.PlayerStats = new() { GamesPlayed = 17 };
        return Bar(("handshake", "Teams", 12), ("map", "World", 0), ("ticket", "Offers", 0));
    }

    private static async Task Bar(params (string Icon, string Name, int News)[] features)
    {
        var bar = EngineApp.Current.Layouts.Create<FeatureBar>("UI/Widgets/FeatureBar", ServiceLocator.UI.FeatureBarCanvas);
        foreach (var (icon, name, news) in features)
        {
            var button = EngineApp.Current.Layouts.Create<SampleFeatureButton>("UI/Sample/FeatureButton", bar.LayoutGroup.SceneObject);
            button.News = news;
            button.SceneObject.Find("Icon")!.GetComponent<Picture>()!.Sprite = EngineApp.Current.Sprites.Find("icons/" + icon);
            button.SceneObject.Find("Label")!.GetComponent<TextLabel>()!.Text = name;
        }

        // Init comes after the loop, when the buttons are already in the layout group. The bar is
        // then stored in GameState before the lobby opens.
        bar.Init();
        GameState.FeatureBar = bar;
        await LobbyScenes.ManyMatches();
    }
}
