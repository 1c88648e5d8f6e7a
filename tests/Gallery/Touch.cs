using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>
/// Simulates a player's touches in a scene, as in `await Touch.Click("SpinButton")`. Does nothing in the gallery's window, where the developer uses
/// the mouse.
/// </summary>
public static class Touch
{
    private const float DragSeconds = 0.3f;

    /// <summary>Waits for a number of seconds.</summary>
    public static Task Wait(double seconds) => EngineApp.Current.Waits.Seconds(seconds);

    /// <summary>Clicks in the middle of the topmost object with this name. Throws an exception if it doesn't appear.</summary>
    public static async Task Click(string id)
    {
        var place = await Find(id);
        await Move(place, place, 0.1f);
        await Wait(0.1);
    }

    /// <summary>Presses a finger on the middle of an object, and holds it there.</summary>
    public static async Task Hold(string id) => Post(HostEventKind.PointerDown, await Find(id));

    /// <summary>Drags from the middle of an object by a number of canvas units, to the right and upwards.</summary>
    public static async Task Drag(string id, float x, float y, float seconds = DragSeconds)
    {
        var place = await Find(id);
        await Move(place, place + new Vector2(x, y), seconds);
    }

    /// <summary>Types into the focused input field.</summary>
    public static Task Type(string text)
    {
        (EngineApp.Current.Host as HeadlessHost)?.PostText(text);
        return Wait(0.1);
    }

    /// <summary>Performs a comma-separated list of steps: names of objects to click, and seconds to wait.</summary>
    public static async Task Play(string steps)
    {
        foreach (string step in steps.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            await (double.TryParse(step, CultureInfo.InvariantCulture, out double seconds) ? Wait(seconds) : Click(step));
        }
    }

    /// <summary>The object's dialog may still be opening, so it has two seconds to appear.</summary>
    private static async Task<Vector2> Find(string id)
    {
        for (int i = 0; i < 20; i++)
        {
            if (EngineApp.Current.Scene.Roots.SelectMany(root => root.Subtree(false)).LastOrDefault(node => node.Name == id && node.ActiveInHierarchy) is { } part)
            {
                var corners = part.Transform.WorldCorners();
                var middle = (corners[0] + corners[2]) / 2;
                return new Vector2(middle.X, middle.Y);
            }

            await Wait(0.1);
        }

        throw new InvalidOperationException($"There is no '{id}' to touch.");
    }

    private static async Task Move(Vector2 from, Vector2 to, float seconds)
    {
        Post(HostEventKind.PointerDown, from);
        for (float time = 0; time < seconds; time += 1 / 60f)
        {
            Post(HostEventKind.PointerMove, Vector2.Lerp(from, to, time / seconds));
            await EngineApp.Current.Waits.NextFrame();
        }

        Post(HostEventKind.PointerUp, to);
    }

    private static void Post(HostEventKind kind, Vector2 place)
    {
        var (scale, origin) = EngineApp.Current.View;
        (EngineApp.Current.Host as HeadlessHost)?.Post(new HostEvent(kind, 1, new Vector2(origin.X + place.X * scale, origin.Y - place.Y * scale)));
    }
}
