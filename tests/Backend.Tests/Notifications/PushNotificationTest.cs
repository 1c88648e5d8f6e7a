namespace Studio.Backend.Tests;

public sealed class PushNotificationTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task TheServicesLearnADevicesAddressOnceItsPlayerAgrees()
    {
        foreach (bool isAllowed in new[] { true, false })
        {
            var phone = new Phone("token " + isAllowed, isAllowed);
            using var game = new TestGame(backend.Address);
            game.App.Messaging = phone;
            await game.Identify();
            await game.EnterSocial();
            var notifications = game.Social.PushNotifications;
            Assert.Equal((false, 0), (notifications.HasGrantedPerms, phone.Questions));
            for (int i = 0; i < 2; i++)
            {
                Assert.Equal(isAllowed, await game.Do(notifications.PromptForPermissions));
            }

            Assert.Equal((isAllowed, isAllowed ? 1 : 2), (notifications.HasGrantedPerms, phone.Questions));
            Assert.Equal(isAllowed ? [game.Social.Profiles.Me!.PlayerId.ToString(), "marketing"] : [], phone.Topics);
            Assert.Equal(isAllowed ? ["token True"] : [], (await game.EnterSocial()).Me!.PushNotificationTokens.Select(device => device.Token));
        }
    }
}
