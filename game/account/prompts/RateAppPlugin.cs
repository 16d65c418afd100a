using R3;

namespace App.RateThisApp.Scripts.Plugin;

/// <summary>The store's own window for reviews. No desktop has one: the request fails, and the store's page takes its place.</summary>
public sealed class RateAppPlugin
{
    public Observable<Unit> RequestStoreReview() => Observable.Throw<Unit>(new InvalidOperationException("In-App Review requesting error"));
}
