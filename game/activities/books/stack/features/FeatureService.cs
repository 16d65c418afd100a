using Zerin.FeatureServices.V1.Events;
using Zerin.FeatureServices.V1.Interfaces;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Core;

/// <summary>Makes a new handler for each request.</summary>
public sealed class FeatureService(IContainer container) : IFeatureService
{
    private readonly Dictionary<Type, Type> _linkedHandlers = [];

    public event FeatureRequestHandled? FeatureHandled;

    public bool ShouldLog { get; set; }

    public void Link<TRequest, THandler>() where TRequest : IFeatureRequest where THandler : IFeatureHandler =>
        _linkedHandlers[typeof(TRequest)] = typeof(THandler);

    public IPromise<IFeatureHandler> Request(IFeatureRequest featureRequest)
    {
        var result = new Promise<IFeatureHandler>();
        if (!_linkedHandlers.TryGetValue(featureRequest.GetType(), out var type))
        {
            result.Fail(new ArgumentOutOfRangeException(nameof(featureRequest)));
            return result;
        }

        var handler = (IFeatureHandler)Injector.Make(type)!; // It never makes null of a class.
        container.Injector.Inject(handler);
        var handled = handler.Handle(featureRequest);
        handled.Then(() => result.Resolve(handler));
        handled.Catch(result.Fail);
        FeatureHandled?.Invoke(this, new(featureRequest, type, result));
        return result;
    }
}
