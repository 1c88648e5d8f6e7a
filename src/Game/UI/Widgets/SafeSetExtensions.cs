/*
 * Gives UI code one-call setters for references that may be missing. A single-object overload
 * tests its target with Live() or Exists() and then writes the property. A list overload passes
 * the matching single-object overload to Each, so one dead element is skipped without stopping the
 * rest.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Sets texts, colours and states of objects that may be null or destroyed, which are ignored. The overloads for lists set the value on each element.
/// </summary>
public static partial class SafeSetExtensions
{
    public static void SafeSetActive(this SceneObject? self, bool value) => self.Live()?.SetActive(value);

    public static void SafeSetActive(this IEnumerable<SceneObject?> all, bool value) => Each(all, item => item.SafeSetActive(value));

    /// <summary>
    /// Switches the whole object that holds the component, including its other components.
    /// SafeSetEnabled changes only the component itself.
    /// </summary>
    public static void SafeSetActive(this Component? self, bool value) => self.Live()?.SceneObject.SetActive(value);

    public static void SafeSetActive(this IEnumerable<Component?> all, bool value) => Each(all, item => item.SafeSetActive(value));

    /// <summary>
    /// The check is made on the transform's SceneObject, not on the transform.
    /// </summary>
    public static void SafeSetActive(this RectTransform? self, bool value) => self?.SceneObject.SafeSetActive(value);

    public static void SafeSetEnabled(this Component? self, bool value)
    {
        if (self.Exists())
        {
            self.Enabled = value;
        }
    }

    public static void SafeSetEnabled(this IEnumerable<Component?> all, bool value) => Each(all, item => item.SafeSetEnabled(value));

    public static void SafeSetScale(this RectTransform? self, float scale)
    {
        // Comparing with true turns the null result of a missing transform into false.
        if (self?.SceneObject.Exists() == true)
        {
            self.LocalScale = new Vector3(scale);
        }
    }

    public static void SafeSetScale(this IEnumerable<RectTransform?> all, float scale) => Each(all, item => item.SafeSetScale(scale));

    public static void SafeSetScale(this SceneObject? self, float scale) => self.Live()?.Transform.SafeSetScale(scale);

    public static void SafeSetScale(this IEnumerable<SceneObject?> all, float scale) => Each(all, item => item.SafeSetScale(scale));

    public static void SafeSetInteractable(this CanvasGroup? self, bool value)
    {
        if (self.Exists())
        {
            self.IsInteractable = value;
        }
    }

    public static void SafeSetInteractable(this Button? self, bool value)
    {
        if (self.Exists())
        {
            self.IsInteractable = value;
        }
    }

    public static void SafeSetState(this StateSwitch? self, string? state)
    {
        if (self.Exists())
        {
            // Goes through the State setter, so an unchanged state is not applied again, while
            // null hides the objects of every state.
            self.State = state;
        }
    }

    public static void SafeSetState(this IEnumerable<StateSwitch?> all, string? state) => Each(all, item => item.SafeSetState(state));

    /// <summary>Sets a slider whose range is 0 to 1.</summary>
    public static void SafeSetValue(this Slider? self, float value)
    {
        if (self.Exists())
        {
            // Values outside the range end at its edge: 1.3 is stored as 1 and -0.2 as 0.
            self.Value = Math.Clamp(value, 0, 1);
        }
    }

    public static void SafeSetValue(this IEnumerable<Slider?> all, float value) => Each(all, item => item.SafeSetValue(value));

    private static void Each<T>(IEnumerable<T> all, Action<T> set)
    {
        // The elements may be null, but the sequence itself must not be, because foreach would
        // throw.
        foreach (var item in all)
        {
            set(item);
        }
    }
}
