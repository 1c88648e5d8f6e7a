/*
 * Starts the services, tears them down and starts them again, then compares references to see
 * which objects were replaced.
 */
namespace Studio.Game.Tests;

public class ServiceLocatorTest
{
    [Fact]
    public void A_restart_recreates_the_managers_but_keeps_the_requirements_manager()
    {
        using var screen = new ScreenGame();
        screen.Game.Do(ServiceLocator.Bootstrap);
        var (time, requirements) = (ServiceLocator.Time, ServiceLocator.Requirements);
        ServiceLocator.TearDown();
        // A second teardown in a row must neither throw nor disturb the next start.
        ServiceLocator.TearDown();
        screen.Game.Do(ServiceLocator.Bootstrap);

        Assert.NotSame(time, ServiceLocator.Time);
        Assert.Same(requirements, ServiceLocator.Requirements);
    }
}
