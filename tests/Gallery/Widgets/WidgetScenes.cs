using Studio.Engine;

namespace Studio.Gallery;

public static class WidgetScenes
{
    /// <summary>All controls in their normal state, one pressed, and a focused input field.</summary>
    public static SceneObject Controls()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Widgets")!;
        ((IPointerDown)root.Find("Pressed")!.GetComponent<Button>()!).OnPointerDown(new PointerEvent());
        var name = root.Find("Name")!.GetComponent<InputField>()!;
        name.TakeFocus();
        name.Select(4, 10);
        return root;
    }

    /// <summary>The open list of a drop-down, which is above everything else.</summary>
    public static SceneObject OpenDropDown()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Widgets")!;
        root.Find("Country")!.GetComponent<DropDown>()!.Open();
        return root;
    }

    /// <summary>The lobby with a blur, as below a full-screen dialog.</summary>
    public static SceneObject BlurredLobby()
    {
        var lobby = SampleGame.OpenLobby().SceneObject;
        lobby.AddComponent<Blur>();
        return lobby;
    }

    /// <summary>A faint blur, through which a copy with too low a resolution would be noticed.</summary>
    public static SceneObject FaintBlur()
    {
        var lobby = SampleGame.OpenLobby().SceneObject;
        lobby.AddComponent<Blur>().Strength = 4;
        return lobby;
    }
}
