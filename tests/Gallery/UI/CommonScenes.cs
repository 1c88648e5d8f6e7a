using System.Numerics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The common widgets in their states, and animations between them.</summary>
public static class CommonScenes
{
    /// <summary>Purses, chips, rows, bars, rewards and prices.</summary>
    public static void Sheet() => Make();

    /// <summary>A tooltip for a purse.</summary>
    public static void Bubble() => Make().GetComponentInChildren<Tooltip>(includeInactive: true)!.Show("Gems buy dice, undos and second chances.");

    /// <summary>A reward that flies from the middle of the screen into its purse, which counts up.</summary>
    public static void FlyingReward()
    {
        Make();
        ResourceWidget.GrantRewardWithDoober(KnownETs.Gems, 500, "gallery").WrapErrors();
    }

    public static void FlyUp() => SampleGame.OverLobby(() => FlyUpText.Play(KnownETs.Gems, 2500, 0, true).WrapErrors());

    public static void FlyUpWords() => SampleGame.OverLobby(() => FlyUpText.PlayGeneric("Team joined!", 0, true).WrapErrors());

    /// <summary>A gift that flies to the middle and grows until it fills the screen.</summary>
    public static void Gift() => SampleGame.OverLobby(() => FlyingGift.FlyToCenterScreen(ServiceLocator.UI.DialogCanvas, new Vector3(-350, -600, 0)).WrapErrors());

    public static void Banners() => SampleGame.OverLobby(() =>
    {
        var error = EngineApp.Current.Layouts.Create<ErrorBanner>("UI/Widgets/ErrorBanner", ServiceLocator.UI.SystemCanvas);
        error.SceneObject.Find("Message").SafeSetText("No connection: your turn is kept until you are back.");
        error.Transform.AnchoredPosition = new Vector2(0, 700);
        error.Display();
        var rubber = EngineApp.Current.Layouts.Create("UI/Widgets/RubberBanner", ServiceLocator.UI.SystemCanvas)!;
        rubber.Find("Message").SafeSetText("Last round!");
    });

    /// <summary>Animated letters, jiggling objects, and a fade between two states.</summary>
    public static async Task Letters()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Letters", ServiceLocator.UI.SceneCanvas)!;
        await Touch.Wait(0.6);
        await root.GetComponentInChildren<StateSwitch>()!.SetStateFade("won", 0.5f);
    }

    /// <summary>All emblems that teams can choose.</summary>
    public static void Emblems()
    {
        var app = EngineApp.Current;
        var screen = new SceneObject("Screen");
        screen.SetParent(ServiceLocator.UI.SceneCanvas);
        screen.Transform.Stretch();
        screen.AddComponent(new Panel { Style = app.Styles.Get<SurfaceStyle>("background") });
        screen.AddComponent(new Grid { Columns = 4, CellSize = new Vector2(200), Spacing = 40, Alignment = new Vector2(0.5f) });
        foreach (string name in app.Assets.Names("UI/TeamEmblems", ".xml"))
        {
            var emblem = app.Layouts.Create<TeamEmblem>("UI/Widgets/TeamEmblem", screen);
            emblem.LoadEmblem(1, Path.GetFileName(name)).WrapErrors();
        }
    }

    private static void SafeSetText(this SceneObject? node, string text) => node?.GetComponent<Label>().SafeSetText(text);

    private static SceneObject Make() => WidgetSheet.Make();
}
