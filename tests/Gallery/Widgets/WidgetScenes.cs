using Studio.Engine;

namespace Studio.Gallery;

public static class WidgetScenes
{
    /// <summary>Every control at rest, one pressed and one field with the caret.</summary>
    public static SceneObject Controls()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Widgets")!;
        ((IPointerDown)root.Find("Pressed")!.GetComponent<Button>()!).OnPointerDown(new PointerEvent());
        var name = root.Find("Name")!.GetComponent<InputField>()!;
        name.TakeFocus();
        name.Select(4, 10);
        return root;
    }

    /// <summary>The list of a drop-down above everything else.</summary>
    public static SceneObject OpenDropDown()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Widgets")!;
        root.Find("Country")!.GetComponent<DropDown>()!.Open();
        return root;
    }

    /// <summary>The lobby behind a blur, as below a full-screen dialog.</summary>
    public static SceneObject BlurredLobby()
    {
        var lobby = SampleGame.OpenLobby().SceneObject;
        lobby.AddComponent<Blur>();
        return lobby;
    }

    /// <summary>The blur at its faintest visible strengths, where its copy changes size.</summary>
    public static SceneObject FaintBlur()
    {
        var lobby = SampleGame.OpenLobby().SceneObject;
        lobby.AddComponent<Blur>().Strength = 4;
        return lobby;
    }
}
