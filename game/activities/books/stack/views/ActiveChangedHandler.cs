/*
 * Passes only the sender, whose IsActive tells the listener the new state.
 */
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Events;

public delegate void ActiveChangedHandler(IActive sender);
