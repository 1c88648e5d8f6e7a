/*
 * Attaches and destroys child objects, with an optional child to spare.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Adds and removes children of objects.</summary>
public static class GameObjectExtensions
{
    public static void AddChild(this SceneObject parent, SceneObject child) => child.SetParent(parent);

    /// <param name="except">A child to keep.</param>
    public static void DestroyAllChildren(this SceneObject parent, SceneObject? except = null)
    {
        // Iterates over a copy, because destroying a child may change the parent's list during the
        // loop.
        foreach (var child in parent.Children.ToArray())
        {
            if (!ReferenceEquals(child, except))
            {
                child.Destroy();
            }
        }
    }

    /// <summary>
    /// Ignores a null parent, and otherwise destroys children exactly as DestroyAllChildren does.
    /// </summary>
    public static void DestroyImmediateAllChildren(this SceneObject? parent) => parent.Live()?.DestroyAllChildren();
}
