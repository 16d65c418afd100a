using App.Account.Onboarding.ProfileForm;

namespace Kivo.Tests.Account;

public sealed class VietnameseTonesTests
{
    [Theory]
    [InlineData("Thao?", "Thảo")]
    [InlineData("Quynh`", "Quỳnh")]
    [InlineData("Nguyên~", "Nguyễn")]
    [InlineData("Phươ.ng", "Phượng")]
    [InlineData("Anh´ Hoai`", "Ánh Hoài")]
    [InlineData("Gia`?", "Giả")]
    [InlineData("Du~~ng", "Dung")]
    [InlineData("´Ng´", "Ng")]
    public void Vietnamese_names_get_their_tones(string taps, string name) =>
        Assert.Equal(name, taps.Aggregate("", static (typed, key) => VietnameseTones.Keys.Contains(key) ? VietnameseTones.Put(typed, key) : typed + key));
}
