/*
 * Tests how a pool lends objects and takes them back, with a headless engine running because scene
 * objects are involved. The pool starts with one object, so the second request has to create
 * another.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class GameObjectPoolTest
{
    [Theory]
    [InlineData(PoolBehaviour.SceneObject)]
    [InlineData(PoolBehaviour.CanvasGroup)]
    public void Returned_objects_are_reused_by_the_pool(PoolBehaviour behaviour)
    {
        using var engine = new EngineApp(new HeadlessHost(108, 192));
        var (template, waiting, shown) = (new SceneObject("template"), new SceneObject("waiting"), new SceneObject("shown"));
        var pool = new GameObjectPool(template, 1, waiting, behaviour);
        var first = pool.GetObject(shown, out bool isNew);
        Assert.False(isNew);
        var second = pool.GetObject(shown, out isNew);
        Assert.True(isNew);
        Assert.Equal([first, second], shown.Children);

        GameObjectPool.ReturnChildObjectsToPool(shown);
        // With CanvasGroup a waiting object stays active, with SceneObject it is deactivated.
        Assert.Equal((0, 2, behaviour == PoolBehaviour.CanvasGroup), (shown.Children.Count, waiting.Children.Count, first.ActiveSelf));
        Assert.Same(first, pool.GetObject());
        // The pattern covers only Alpha: it is null without a CanvasGroup and must otherwise be
        // back at 1.
        Assert.True(first.ActiveSelf && first.GetComponent<CanvasGroup>()?.Alpha is null or 1);
    }
}
